/*
 * Draws one owned card and keeps it up to date while it is visible. Initialize draws what depends
 * on the card's identity, then calls Refresh for what can change. Refresh stores a CardState
 * snapshot, and EachFrame compares it with a new one and redraws on a difference. Actions such as
 * OnHeal therefore change the card and leave the drawing to the next comparison. Anything new that
 * Refresh shows must also affect CardState, or its changes go unnoticed.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>An owned card in the collection grid.</summary>
public sealed class UnitCollectionPanel : Behaviour
{
    private IRosterItem? m_Card;
    private CardState m_Shown;
    /// <summary>
    /// Starts as false, so the copied panel is expected to have its normal colours until the first
    /// change.
    /// </summary>
    private bool m_InjuredState;
    private bool m_IsEnabled = true;

    [Authored] public Image? Portrait { get; private set; }
    [Authored] public Text? NameText { get; private set; }
    [Authored] public CardRarity? RarityFrame { get; private set; }
    [Authored] public Button? Button { get; private set; }
    [Authored] public Text? Level { get; private set; }
    [Authored] public Image? APPanel { get; private set; }

    /// <summary>Tells charges from action points.</summary>
    [Authored] public SceneObject? SpellSign { get; private set; }
    [Authored] public Text? APCost { get; private set; }
    [Authored] public CardProgress? Progress { get; private set; }
    [Authored] public SceneObject? LevelUpIcon { get; private set; }

    /// <summary>Shown if the player has the credits for the next level, too.</summary>
    [Authored] public SceneObject? Payable { get; private set; }

    /// <summary>Shown if only the credits for the next level are missing.</summary>
    [Authored] public SceneObject? TooDear { get; private set; }

    /// <summary>What makes the most useful levels stand out.</summary>
    [Authored] public SceneObject[] Best { get; private set; } = [];

    [Authored] public SceneObject? BannerNew { get; private set; }
    [Authored] public Image? RankIcon { get; private set; }

    /// <summary>Shown on an injured unit; holds the heal button.</summary>
    [Authored] public SceneObject? InjuredBanner { get; private set; }
    [Authored] public Button? HealButton { get; private set; }
    [Authored] public Text? HealCost { get; private set; }

    /// <summary>Shown on a spell without charges, instead of the plate with their number.</summary>
    [Authored] public SceneObject? TimerBar { get; private set; }
    [Authored] public Text? TimerText { get; private set; }
    [Authored] public SceneObject? ChargeIcon { get; private set; }
    [Authored] public SceneObject? LimitedBanner { get; private set; }
    [Authored] public Text? LimitedText { get; private set; }

    public UnitCollectionSelector? ParentScreen { get; set; }

    /// <summary>True for a card that no crate holds.</summary>
    public bool IsLimited { get; private set; }

    public IRosterItem? GetUnit() => m_Card;

    /// <summary>
    /// This is the core ID, by which the collection keys its panels, whereas CardState records
    /// GetID.
    /// </summary>
    public int GetID() => m_Card?.GetCoreID() ?? CardData.INVALID_ID;

    /// <summary>True if the next level lacks neither cards nor credits.</summary>
    public bool CanPayLevel() => m_Card?.CanLevelUp() == true && m_Shown.CanAffordLevel;

    public void ShowBest()
    {
        // Nothing in this class switches the marks off again; they last until the collection
        // replaces the panel.
        foreach (SceneObject mark in Best)
            mark.Active = true;
    }

    public bool IsEnabled() => m_IsEnabled;

    public void SetEnabled(bool enabled)
    {
        m_IsEnabled = enabled;
        Button!.Face!.Color = enabled ? Color.White : Prices.GetColor(BraskColorManager.BraskColors.UnitGrey, Color.White);
    }

    public void Initialize(IRosterItem? card)
    {
        // Without a card the panel stays as it was, and EachFrame skips it while m_Card is null.
        if (card == null)
            return;
        m_Card = card;
        Portrait!.Sprite = SpriteLoader.GetImage(card.GetCoreID());
        LocUtil.AssignText(NameText, card.GetSquadData().GetTextName());
        RarityFrame!.Show(card.GetRarity());
        APPanel!.Sprite = CardLook.GetCostPlate(card is RosterSpell);
        SpellSign!.Active = card is RosterSpell;
        BannerNew!.Active = card.IsNew();
        ShowLimited(card.GetSquadData().m_Name);
        Refresh(card);
    }

    public void ChangeInjuredState(bool state, bool isSpell)
    {
        // Skips the tinting if the state is unchanged, since Refresh calls this for every kind of
        // change, such as a new copy of the card.
        if (state == m_InjuredState || Portrait == null)
            return;
        m_InjuredState = state;
        CardLook.ShowNeed(state, isSpell, Portrait, APPanel, APCost);
    }

    /// <summary>Bound to the card.</summary>
    public void ClickOpenRoom()
    {
        // The collection closes before the card's room opens; a panel without a parent screen just
        // opens the room.
        ParentScreen?.Close();
        ScreenManager.Get().OpenScreen<UnitCollection>(ScreenType.UnitCollectionRoom)?.SelectUnit(m_Card!);
    }

    /// <summary>Bound to the heal button.</summary>
    public void OnHeal()
    {
        // Spells and units that are no longer injured are ignored, so a late second click does not
        // start another heal.
        if (m_Card is not RosterUnit unit || !unit.IsInjured())
            return;
        if (!CurrencyManager.Instance.CanAffordCost(CurrencyType.Metal, unit.GetHealCost()))
        {
            // Hands the resupply over as the callback, to be run if the player pays the missing
            // Metal in Diamonds.
            CantAffordResupplyScreen.Prompt(unit.GetHealCost(), CurrencyType.Metal, new UnitResupply([unit]).Button)?.SetDepth(ScreenDepth.Top);
            return;
        }

        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_RECHARGE);
        unit.SetHealed();
        ServerInterface.StartHeal(unit, unit.GetHealCost());
    }

    protected override void EachFrame()
    {
        // The record compares by value, so a change in the wallet that makes a level or resupply
        // affordable triggers a redraw, too.
        if (m_Card != null && CardState.Of(m_Card) != m_Shown)
            Refresh(m_Card);
    }

    private void Refresh(IRosterItem card)
    {
        // Must come first, because CanPayLevel below reads CanAffordLevel from this snapshot.
        m_Shown = CardState.Of(card);
        LocUtil.AssignText(Level, $"{card.GetLevel()}");
        LocUtil.AssignText(APCost, card.GetCostText());
        // Passes CanLevelUp explicitly, so that the full bar and the level-up icon agree.
        Progress!.Show(card, isFull: card.CanLevelUp());
        LevelUpIcon!.Active = card.CanLevelUp();
        Payable!.Active = CanPayLevel();
        // Of a card that can level up, exactly one of the two signs is shown: at a cost of 400
        // Credits, a player with 300 sees TooDear and one with 400 sees Payable.
        TooDear!.Active = card.CanLevelUp() && !Payable.Active;
        CardLook.ShowRank(RankIcon, card.GetRank());

        var spell = card as RosterSpell;
        ChangeInjuredState(card.NeedsResupply(), spell != null);
        // Spells have the timer instead of this banner, so a spell in need never offers the heal
        // button.
        InjuredBanner!.Active = spell == null && card.NeedsResupply();
        if (InjuredBanner.Active)
            TutorialManager.Get()?.RegisterTarget(TutorialButton.BeginSupplyUnit, HealButton!.Rect, force: true);
        Prices.WriteOnButton(HealCost, CurrencyType.Metal, card.GetResupplyCost());
        // For a unit the left side is null, which does not equal 0, so the timer stays hidden and
        // the cost plate visible.
        TimerBar!.Active = spell?.GetCurrentCharges() == 0 && card.NeedsResupply();
        APPanel!.Object.Active = !TimerBar.Active;
        // The comparison with false also hides the icon for units, where the value is null.
        ChargeIcon!.Active = spell?.HasMaxCharges() == false;
        LocUtil.AssignText(TimerText, spell?.GetChargeString ?? "");
    }

    private void ShowLimited(string cardName)
    {
        // The same table lookup decides in LockedUnitPanel whether a missing card is limited, so a
        // card keeps its banner once it is found.
        IsLimited = !DBManager.Tables.DropTables.IsCardInMasterTable(cardName);
        LimitedBanner?.Active = IsLimited;
        LocUtil.AssignText(LimitedText, CardLook.GetLimitedText(BuyoutGachaManager.Instance?.IsCardFinalItemInActiveGacha(cardName) == true));
    }
}
