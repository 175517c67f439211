/*
 * Shows a card the player lacks and explains on a click why it is not yet available. Initialize
 * derives a single reason from the drop tables, the player's tier and the active gacha. That
 * reason then decides which labels are visible and what OnClick does, so a new reason needs a case
 * in both.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A card in the collection grid that the player lacks, with where or when it can be found.</summary>
public sealed class LockedUnitPanel : Behaviour
{
    private SquadData? m_CardData;
    private LockedReason m_LockedReason;

    public enum LockedReason
    {
        None,
        Tier,
        Limited,
        LimitedGachaActive,
    }

    [Authored] public Image? Portrait { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public CardRarity? RarityFrame { get; private set; }

    /// <summary>Shown for every card that crates hold; has the next two inside.</summary>
    [Authored] public SceneObject? TierTextContainer { get; private set; }
    [Authored] public Text? Teir { get; private set; }
    [Authored] public SceneObject? InCrates { get; private set; }
    [Authored] public SceneObject? LimitedContainer { get; private set; }
    [Authored] public Text? LimitedText { get; private set; }

    public UnitCollectionSelector? ParentScreen { get; set; }

    /// <summary>
    /// Reads m_CardData, which Initialize therefore sets before it calls FindReason.
    /// </summary>
    private int Tier => DBManager.Tables.GetPvPTier(m_CardData!);

    public void Initialize(SquadData card)
    {
        m_CardData = card;
        m_LockedReason = FindReason(card.m_Name);
        Portrait!.Sprite = SpriteLoader.GetImage(card.m_CoreID);
        UI.Util.SetGreyscale(Portrait, true);
        LocUtil.AssignText(NameText, card.GetTextName());
        RarityFrame!.Show(card.m_Rarity);

        bool isLimited = m_LockedReason is LockedReason.Limited or LockedReason.LimitedGachaActive;
        LimitedContainer!.Active = isLimited;
        // Written for every card but visible on limited ones, where OnClick reuses it as the tip's
        // title.
        LocUtil.AssignText(LimitedText, CardLook.GetLimitedText(m_LockedReason == LockedReason.LimitedGachaActive));
        TierTextContainer!.Active = !isLimited;
        InCrates!.Active = m_LockedReason == LockedReason.None;
        // Switches the parent, so that whatever surrounds the tier text disappears with it.
        Teir!.Transform.Parent!.Object.Active = m_LockedReason == LockedReason.Tier;
        LocUtil.LocalizeAndAssignText(Teir, "Text_COMMON_DualArguments", LocUtil.Localize("Text_ENUM_Tier"), Tier);
    }

    /// <summary>Bound to the card.</summary>
    public void OnClick()
    {
        switch (m_LockedReason)
        {
            case LockedReason.None:
                // A card that crates can already give the player opens its details instead of a
                // tip.
                ScreenManager.Get().OpenScreen<UnitInfoScreen>(ScreenType.UnitInfoScreen)?.Initialize(m_CardData!);
                break;
            case LockedReason.Tier:
                Explain(
                    $"{LocUtil.Localize("Text_SQUAD_PvPTier")} {LocUtil.Localize("Text_SQUAD_Tier")} {Tier}",
                    LocUtil.Localize("Text_TIP_TierUnit_Desc", Tier));
                break;
            case LockedReason.Limited:
                Explain(LimitedText!.Value, LocUtil.Localize("Text_TIP_GachaLimitedInactive", m_CardData!.GetTextName()));
                break;
            case LockedReason.LimitedGachaActive:
                Explain(LimitedText!.Value, LocUtil.Localize("Text_TIP_GachaLimitedActive", m_CardData!.GetTextName()));
                break;
        }
    }

    private LockedReason FindReason(string cardName)
    {
        // A tier equal to the card's is enough: a tier 5 card is locked for a player in tier 4 and
        // gives None in tier 5.
        if (DBManager.Tables.DropTables.IsCardInMasterTable(cardName))
            return PlayerWallet.Get()!.GetPvPTier() < Tier ? LockedReason.Tier : LockedReason.None;
        // Without a gacha manager the comparison is false, and the card counts as Limited.
        return BuyoutGachaManager.Instance?.IsCardFinalItemInActiveGacha(cardName) == true ? LockedReason.LimitedGachaActive : LockedReason.Limited;
    }

    private void Explain(string title, string description) =>
        Tips.Show($"UNIT_GRID_TIER_{Object.Id}", (RectTransform)Transform, title, description, sounds: false);
}
