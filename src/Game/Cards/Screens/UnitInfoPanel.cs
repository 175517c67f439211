using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows an owned card or a design row: name, level, cost, profile and the resupply button. All its parts are optional.</summary>
public sealed partial class UnitInfoPanel : Behaviour
{
    private IRosterItem? m_RosterItem;
    private CardData? m_Data;
    private bool m_DisplayProfile;
    private CardState m_Shown;

    [Authored] public UnitBasicInfoPanel? UnitBasicInfoPanel { get; private set; }
    [Authored] public UnitProfilePanel? UnitProfilePanel { get; private set; }
    [Authored] public Image? PortraitImage { get; private set; }
    [Authored] public CardRarity? RarityFrame { get; private set; }
    [Authored] public Image? ActionPointBackground { get; private set; }
    [Authored] public Text? ActionPoints { get; private set; }

    /// <summary>Says that the number is a cost; the charges of a spell have none.</summary>
    [Authored] public SceneObject? ActionPointMark { get; private set; }

    /// <summary>Holds level and progress; shown for owned cards only.</summary>
    [Authored] public SceneObject? LevelRankPanel { get; private set; }
    [Authored] public Text? LevelText { get; private set; }
    [Authored] public Image? RankImage { get; private set; }
    [Authored] public CardProgress? Progress { get; private set; }
    [Authored] public SceneObject? ChargeIcon { get; private set; }
    [Authored] public Text? ChargesCounter { get; private set; }

    /// <summary>Restarted after each resupply.</summary>
    [Authored] public UIBaseAnimationHandler? ResupplyFX { get; private set; }
    [Authored] public SceneObject? ReSupButton { get; private set; }
    [Authored] public Text? ReSupCost { get; private set; }
    [Authored] public Text? ReSupHeader { get; private set; }

    /// <summary>Shown while the card can rise to its next level.</summary>
    [Authored] public SceneObject? LevelUpButton { get; private set; }
    [Authored] public Text? LevelUpCost { get; private set; }

    public void Initialize(IRosterItem rosterItem, bool displayProfile)
    {
        m_RosterItem = rosterItem;
        m_DisplayProfile = displayProfile;
        Refresh();
    }

    public void Initialize(CardData cardData)
    {
        m_RosterItem = null;
        ShowRow(cardData);
        UnitProfilePanel?.Object.Active = true;
        UnitProfilePanel?.Initialize(cardData);
        ReSupButton?.Active = false;
        LevelUpButton?.Active = false;
        LevelRankPanel?.Active = false;
        CardLook.ShowRank(RankImage, RankupData.NO_RANK);
        ShowCharges(null);
        ChangeInjuredState(false, cardData is SpellData);
    }

    public void NullifyRosterItem() => m_RosterItem = null;

    public void ChangeInjuredState(bool state, bool isSpell)
    {
        if (PortraitImage != null)
            CardLook.ShowNeed(state, isSpell, PortraitImage, ActionPointBackground, ActionPoints);
    }

    /// <summary>Bound to the rarity label.</summary>
    public void ClickRarity(RectTransform element)
    {
        if (m_Data == null || TooltipScreen.Get() is not { } tooltips)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        SimpleTooltipData data = Tips.DataOf(
            $"UNIT_INFO_PANEL_RARITY_{element.Object.Id}", element, m_Data.GetTextRarity(), LocUtil.Localize($"Text_TIP_{m_Data.m_Rarity}_Desc"));
        data.rarity = UI.Util.GetRarityColor(m_Data.m_Rarity);
        tooltips.MedTip?.OpenTooltip(data);
    }

    /// <summary>Bound to the plate with the action points or charges.</summary>
    public void ClickAction(RectTransform element)
    {
        if (TooltipScreen.Get() is not { } tooltips)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOOLTIP);
        string id = $"UNIT_INFO_PANEL_ACTION_{element.Object.Id}";
        if (m_RosterItem is RosterSpell)
        {
            tooltips.LargeTip?.OpenTooltip(Tips.DataOf(id, element, "", LocUtil.Localize("Text_Spell_Charge_Tooltip")));
        }
        else if (m_RosterItem != null)
        {
            SimpleTooltipData data = Tips.DataOf(
                id, element, LocUtil.Localize("Text_ENUM_ActionPoints"), LocUtil.Localize("Text_TIP_ActionPoints_Desc"));
            data.iconSprite = ActionPointBackground?.Sprite;
            data.spriteText = m_RosterItem.GetCostText();
            tooltips.LargeTip?.OpenTooltip(data);
        }
    }

    protected override void WhenCreated()
    {
        if (UnitBasicInfoPanel == null)
            Log.Error("[UnitInfoPanel] m_UnitBasicInfoPanel is null");
        if (UnitProfilePanel == null)
            Log.Error("[UnitInfoPanel] m_UnitProfilePanel is null");
    }

    protected override void EachFrame()
    {
        if (m_RosterItem != null && CardState.Of(m_RosterItem) != m_Shown)
            Refresh();
    }

    private void Refresh()
    {
        IRosterItem card = m_RosterItem!;
        m_Shown = CardState.Of(card);
        ShowRow(card.GetSquadData());
        UnitProfilePanel?.Object.Active = m_DisplayProfile;
        if (m_DisplayProfile)
            UnitProfilePanel?.Initialize(card);
        LevelRankPanel?.Active = true;
        LocUtil.AssignText(LevelText, CardLook.WriteLevel(card.GetLevel()));
        CardLook.ShowRank(RankImage, card.GetRank());
        Progress?.Show(card);
        LocUtil.AssignText(ActionPoints, card.GetCostText());
        ShowResupply(card);
        ShowLevelUp(card);
    }

    private void ShowRow(CardData row)
    {
        m_Data = row;
        UnitBasicInfoPanel?.Initialize(row);
        string? cost = row switch
        {
            SoldierData soldier => $"{soldier.m_CostAP}",
            SpellData spell => spell.GetTextCharges(spell.m_Charges),
            _ => null,
        };
        if (cost == null)
            return;
        PortraitImage?.Sprite = SpriteLoader.GetImage(row.m_CoreID);
        RarityFrame?.Show(row.m_Rarity);
        ActionPointBackground?.Sprite = CardLook.GetCostPlate(row is SpellData);
        ActionPointMark?.Active = row is SoldierData;
        LocUtil.AssignText(ActionPoints, cost);
    }

    private void ShowResupply(IRosterItem card)
    {
        bool isInNeed = card.NeedsResupply();
        ChangeInjuredState(isInNeed, card is RosterSpell);
        ShowCharges(isInNeed ? card as RosterSpell : null);
        ReSupButton?.Active = isInNeed;
        LocUtil.LocalizeAndAssignText(ReSupHeader, card is RosterUnit ? "Text_BTN_Resupply" : "Text_BTN_Charge");
        Prices.WriteOnButton(ReSupCost, CurrencyType.Metal, card.GetResupplyCost());
    }

    /// <summary>A soaked card is dried first. In a battle there is no way to the store.</summary>
    private void ShowLevelUp(IRosterItem card)
    {
        bool canAfford = Prices.WriteOnButton(LevelUpCost, CurrencyType.Unit, card.GetLevelUpCost());
        LevelUpButton?.Active = card.CanLevelUp() && !card.NeedsResupply() && (canAfford || !Modes.InBattleOrReplay);
    }

    private void ShowCharges(RosterSpell? spell)
    {
        ChargeIcon?.Active = spell != null;
        ChargesCounter?.Object.Active = spell != null;
        if (spell != null)
            LocUtil.LocalizeAndAssignText(ChargesCounter, "Text_Charges_Counter", spell.GetCurrentCharges(), spell.GetMaxCharges());
    }
}
