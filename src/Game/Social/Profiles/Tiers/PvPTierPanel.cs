namespace Ironvale.Game;

/// <summary>One tier of the tier list: its trophy range, the cards that it unlocks, and what its crates hold.</summary>
public sealed class PvPTierPanel : Behaviour
{
    private const int ROW_LENGTH = 6;

    /// <summary>How many cards leave room for a crate beside them.</summary>
    private const int MOST_BESIDE_CRATE = 3;

    /// <summary>By how much a second row makes the panel higher.</summary>
    private const float ROW_HEIGHT = 145;

    /// <summary>The badge of the player's own tier leads the list.</summary>
    private const float OWN_BADGE_SCALE = 1.2f;

    private readonly List<(PvpTiersUnitPanel Panel, SquadData Card)> m_Cards = [];
    private PvPRank? m_PvPRank;

    [Authored] public Text? TierNameText { get; private set; }
    [Authored] public Text? TierNumberText { get; private set; }
    [Authored] public Text? UnlockVPCountText { get; private set; }
    [Authored] public PvpTiersUnitPanel? TemplateUnitPanel { get; private set; }
    [Authored] public Transform? UnitPanelRow1 { get; private set; }
    [Authored] public Transform? UnitPanelRow2 { get; private set; }
    [Authored] public SceneObject? Highlight { get; private set; }
    [Authored] public Image? PvPTierIcon { get; private set; }

    /// <summary>Shown where there is room beside the cards.</summary>
    [Authored] public TierCrate? Crate { get; private set; }
    [Authored] public SceneObject? CardsHeading { get; private set; }

    /// <summary>What a tier without cards of its own brings.</summary>
    [Authored] public SceneObject? FullerCrates { get; private set; }
    [Authored] public TierPath? Path { get; private set; }

    /// <summary>The player's way to the next tier; only in their own one.</summary>
    [Authored] public ProgressBar? Standing { get; private set; }
    [Authored] public Text? StandingText { get; private set; }

    public bool IsPlayerTier => m_PvPRank?.m_PvPTier == PlayerWallet.Get()!.GetPvPTier();

    public PvPRank? GetPvPRank() => m_PvPRank;

    public void SetHighlighted(bool highlighted)
    {
        Highlight?.Active = highlighted;
        PvPTierIcon?.Transform.LocalScale = new Vector3(highlighted ? OWN_BADGE_SCALE : 1);
    }

    public void Initialize(PvPRank rank)
    {
        m_PvPRank = rank;
        LocUtil.AssignText(TierNumberText, $"{LocUtil.Localize("Text_COMMON_Tier")} {rank.m_PvPTier}");
        PvpRankDB.TryGet(rank.m_PvPTier + 1, out PvPRank? next);
        LocUtil.LocalizeAndAssignText(
            UnlockVPCountText, next == null ? "Text_DYN_RangeEnd" : "Text_DYN_TierRange",
            Core.Util.FormatNumber(rank.m_VPUnlocked), Core.Util.FormatNumber(next?.m_VPUnlocked ?? 0));
        PvPTierIcon?.Sprite = SpriteLoader.GetPvPTierImage(rank.m_PvPTier);

        foreach (SquadData card in TierCards.Of(PlayerWallet.Get()!.GetPlayerFaction(), rank.m_PvPTier))
        {
            Transform row = UnitPanelRow1!.ChildCount < ROW_LENGTH ? UnitPanelRow1 : UnitPanelRow2!;
            m_Cards.Add((World.Copy(TemplateUnitPanel!, row), card));
        }

        CardsHeading!.Active = m_Cards.Count > 0;
        FullerCrates!.Active = m_Cards.Count == 0;
        if (m_Cards.Count <= MOST_BESIDE_CRATE && CargoShipmentContentsDB.TryGet("Gold", out CargoShipmentContents? crate))
            Crate!.Show(crate, rank.m_PvPTier);
        if (UnitPanelRow2!.ChildCount > 0)
            Get<LayoutEntry>()!.Preferred += new Vector2(0, ROW_HEIGHT);
        ReInit();
    }

    public void ReInit()
    {
        TierNameText!.Object.Active = IsPlayerTier;
        SetHighlighted(IsPlayerTier);
        ShowStanding(m_PvPRank!);
        foreach ((PvpTiersUnitPanel panel, SquadData card) in m_Cards)
            panel.InitializeOwn(card);
    }

    private void ShowStanding(PvPRank rank)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        PvpRankDB.TryGet(rank.m_PvPTier + 1, out PvPRank? next);
        PvpRankDB.TryGet(wallet.GetPvPTier() + 1, out PvPRank? target);
        int start = PvpRankDB.Get(wallet.GetPvPTier())?.m_VPUnlocked ?? 0;
        float share = target == null ? 0 : Math.Clamp((wallet.GetTrophies() - start) / (float)(target.m_VPUnlocked - start), 0, 1);
        Path!.Show(wallet.GetPvPTier() + share - rank.m_PvPTier, isFirst: rank.m_PvPTier == 1, isLast: next == null);
        Standing!.Object.Active = IsPlayerTier && next != null;

        // Filled as the number says, and as on the profile.
        Standing.Value = next == null ? 1 : wallet.GetTrophies() / (float)next.m_VPUnlocked;
        LocUtil.AssignText(StandingText, UI.Util.ShareToString(wallet.GetTrophies(), next?.m_VPUnlocked ?? 0));
    }
}
