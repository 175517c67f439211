using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay the missing Credits of a card's next level in Diamonds.</summary>
public sealed class CantAffordUnitUpgradeScreen : ShortageScreen
{
    private Action? m_OnInstantButtonClicked;
    private Action<CurrencyType>? m_OnStoreButtonClicked;
    private bool m_OpenUnitCollectionOnClose;
    private IRosterItem? m_Unit;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public Text? RequiredAmountText { get; private set; }
    [Authored] public SceneObject? StoreButton { get; private set; }

    /// <param name="unit">The card to upgrade.</param>
    /// <param name="onInstant">Called once after the level was paid for.</param>
    /// <param name="onStore">Opens the store; used once.</param>
    /// <param name="returnToUnit">Whether to show the card again afterwards.</param>
    public void Initialize(IRosterItem unit, Action? onInstant, Action<CurrencyType>? onStore, bool returnToUnit)
    {
        m_Unit = unit;
        m_OnInstantButtonClicked = onInstant;
        m_OnStoreButtonClicked = onStore;
        m_OpenUnitCollectionOnClose = returnToUnit;
        ShowShortage();
        StoreButton!.Active = Modes.Current == GameMode.Base;
    }

    public void ButtonStore()
    {
        if (m_OnStoreButtonClicked is { } way)
        {
            m_OnStoreButtonClicked = null;
            m_OpenUnitCollectionOnClose = false;
            way(CurrencyType.None);
        }

        Close();
    }

    protected override int ShowMissing()
    {
        long missing = Math.Max(m_Unit!.GetLevelUpCost() - CurrencyManager.Instance.GetFreeAmountOf(CurrencyType.Unit), 0);
        LocUtil.LocalizeAndAssignText(
            MessageText, "Text_NeedCurrency_Message_Credits", Core.Util.FormatNumber(missing), LocUtil.LocalizeEnum(CurrencyType.Unit));
        LocUtil.LocalizeAndAssignText(RequiredAmountText, "Text_BUILD_NeedCurrency_MissingLabel", Core.Util.FormatNumber(missing));
        return BraskUtil.ExchangeToHardCurrency(CurrencyType.Unit, (int)missing);
    }

    protected override void Buy()
    {
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, HardCurrencyCost))
        {
            m_Unit!.LevelUp(canSpendHardCurrency: true);
            // The garrison and other screens also show cards, and the player stays there.
            UnitCollection.GetIfOpen()?.OnUnitLevelUp();
            Action? done = m_OnInstantButtonClicked;
            m_OnInstantButtonClicked = null;
            done?.Invoke();
        }
        else
        {
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, HardCurrencyCost, m_OnStoreButtonClicked, () => m_OnStoreButtonClicked = null);
        }

        Close();
    }

    protected override void OnClose()
    {
        if (m_OpenUnitCollectionOnClose)
            ScreenManager.Get().OpenScreen(ScreenType.UnitCollectionRoom);
    }
}
