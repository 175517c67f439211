/*
 * Turns a shortage of one currency into an offer to pay the difference in Diamonds. Prompt opens
 * the popup and passes the request to Initialize, which either closes it at once or shows the
 * shortage. ShowMissing prices what is lacking, and Buy runs the stored callback if the player has
 * enough Diamonds. Opening and closing also hide and restore the battle's star panel.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Offers to pay the missing part of a price in Diamonds, then performs the action.</summary>
public sealed class CantAffordResupplyScreen : ShortageScreen
{
    private Action? m_CallbackAction;
    private long m_Needed;
    private long m_FirstPayment;
    private CurrencyType m_Type;

    [Authored] public Text? MessageText { get; private set; }
    [Authored] public MissingResource? RequiredAmountText { get; private set; }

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
        // All four fields must be set before ShowShortage, because ShowMissing calculates from
        // them.
        m_CallbackAction = paid;
        m_Needed = needed;
        m_FirstPayment = firstPayment;
        m_Type = type;
        if (CurrencyManager.Instance.CanAffordCost(type, needed))
            Close(skipAnimation: true);
        else
            ShowShortage();
    }

    public void ButtonStore()
    {
        // The stored callback is not invoked on this path, so a visit to the store does not
        // perform the action.
        Close();
        StoreScreen.ShowResourcesAbove("Resupply", CurrencyType.None);
    }

    protected override int ShowMissing()
    {
        long held = CurrencyManager.Instance.GetFreeAmountOf(m_Type), missing = Math.Max(m_Needed - held, 0);
        LocUtil.LocalizeAndAssignText(MessageText, "Text_BUILD_NeedCurrency_Message", $"{Core.Util.FormatNumber(missing)} {LocUtil.LocalizeEnum(m_Type)}");
        RequiredAmountText!.Init(m_Type, missing, missing >= MissingResource.LONG_AMOUNT);
        // Splits the shortage between the two requests. With 100 needed, 60 of it first, and 30
        // held, the parts are 30 and 40; with 80 held they are 0 and 20. Without a first payment
        // the second part is the whole shortage.
        long[] shortfalls = [Math.Max(m_FirstPayment - held, 0), Math.Min(missing, m_Needed - m_FirstPayment)];
        return shortfalls.Sum(part => BraskUtil.ExchangeToHardCurrency(m_Type, (int)part));
    }

    protected override void Buy()
    {
        // Buy deducts nothing itself; paying is left to the callback.
        if (CurrencyManager.Instance.CanAffordCost(CurrencyType.HardCurrency, HardCurrencyCost))
            m_CallbackAction?.Invoke();
        else
            NeedCurrencyScreen.Prompt(CurrencyType.HardCurrency, HardCurrencyCost);
        Close();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(false);
    }

    /// <summary>The battle's stars stay hidden while a card screen is open.</summary>
    protected override void OnClose()
    {
        if (!ScreenManager.Get().IsScreenOpen(ScreenType.UnitInfoScreen))
            UI.BattleRewards.GetIfOpen()?.ToggleStarsPanel(true);
    }
}
