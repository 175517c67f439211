namespace Ironvale.Game;

/// <summary>One tier of the tier list: its trophy range and the cards that it unlocks.</summary>
public sealed class PvPTierPanel : Behaviour
{
    private const int ROW_LENGTH = 6;

    /// <summary>By how much a second row makes the panel higher.</summary>
    private const float ROW_HEIGHT = 122;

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

    /// <summary>What a tier without cards of its own brings.</summary>
    [Authored] public CargoContentsView? FullerCrates { get; private set; }

    public bool IsPlayerTier => m_PvPRank?.m_PvPTier == PlayerWallet.Get()!.GetPvPTier();

    public PvPRank? GetPvPRank() => m_PvPRank;

    public void SetHighlighted(bool highlighted) => Highlight?.Active = highlighted;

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

        if (UnitPanelRow1!.ChildCount == 0)
            ShowCrate(rank.m_PvPTier);
        if (UnitPanelRow2!.ChildCount > 0)
            Get<LayoutEntry>()!.Preferred += new Vector2(0, ROW_HEIGHT);
        ReInit();
    }

    public void ReInit()
    {
        TierNameText!.Object.Active = IsPlayerTier;
        SetHighlighted(IsPlayerTier);
        foreach ((PvpTiersUnitPanel panel, SquadData card) in m_Cards)
            panel.InitializeOwn(card);
    }

    private void ShowCrate(int tier)
    {
        if (!CargoShipmentContentsDB.TryGet("Gold", out CargoShipmentContents? crate))
            return;
        FullerCrates!.Object.Active = true;
        FullerCrates.Show(crate, tier);
    }
}
