using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay the missing part of a price in Diamonds, then performs the action.</summary>
public sealed class CantAffordResupplyScreen : Screen
{
    private Action? m_CallbackAction;
    private int m_HardCurrencyCost = -1;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public MissingResource? RequiredAmountText { get; private set; }
    [Authored] public Text? InstantCostText { get; private set; }

    /// <summary>Opens the popup in response to a button.</summary>
    public static CantAffordResupplyScreen? Prompt(long needed, CurrencyType type, Action paid, long firstPayment = 0)
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        var popup = ScreenManager.Get().OpenScreen<CantAffordResupplyScreen>(ScreenType.CantAffordResupply);
        popup?.Initialize(needed, type, paid, firstPayment);
        return popup;
    }

    /// <summary>An action that pays in two requests names the first one's share, because the server converts each shortfall separately.</summary>
    public void Initialize(long needed, CurrencyType type, Action paid, long firstPayment = 0)
    {
        m_CallbackAction = paid;
        CurrencyManager wallet = CurrencyManager.Instance;
        if (wallet.CanAffordCost(type, needed))
        {
            Close(skipAnimation: true);
            return;
        }

        long missing = needed - wallet.GetFreeAmountOf(type);
        long[] shortfalls = [Math.Max(firstPayment - wallet.GetFreeAmountOf(type), 0), Math.Min(missing, needed - firstPayment)];
        m_HardCurrencyCost = shortfalls.Where(static part => part > 0).Sum(part => BraskUtil.ExchangeToHardCurrency(type, (int)part));
        LocUtil.LocalizeAndAssignText(MessageText, "Text_BUILD_NeedCurrency_Message", $"{Core.Util.FormatNumber(missing)} {LocUtil.LocalizeEnum(type)}");
        RequiredAmountText!.Init(type, missing, missing >= MissingResource.LONG_AMOUNT);
        Prices.WriteOnButton(InstantCostText, m_HardCurrencyCost);
    }

    public void ButtonInstant()
    {
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, m_HardCurrencyCost))
            m_CallbackAction?.Invoke();
        else
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, m_HardCurrencyCost);
        Close();
    }

    public void ButtonStore()
    {
        Close();
        ScreenManager.Get().OpenScreen<StoreScreen>(ScreenType.Store)?.Initialize("Resupply", StorePage.Resources, CurrencyType.None);
    }

    protected override void OnOpen() => UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(false);

    /// <summary>The battle's stars stay hidden while a card screen is open.</summary>
    protected override void OnClose()
    {
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen))
            UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(true);
    }
}
