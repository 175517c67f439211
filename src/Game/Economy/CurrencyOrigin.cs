/*
 * Describes how a currency is obtained and takes the player to the right page. GoTo tries the
 * store first, and a currency that isn't sold there leads to a page chosen by its type. GoTo
 * doesn't ask IsReachable itself, so a caller has to do that beforehand.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Where the player gets more of a currency. Whatever refuses a price leads there.</summary>
public static class CurrencyOrigin
{
    /// <summary>
    /// Indexed by the numeric value of CurrencyType, so the order must follow that enum. Types past
    /// the end take their text from their active event, or "" if there is none.
    /// </summary>
    private static readonly string[] s_Keys =
    [
        "Text_ResourceTooltip_ProcurementHard",
        "Text_ResourceTooltip_ProcurementIntel",
        "Text_ResourceTooltip_ProcurementOil",
        "Text_ResourceTooltip_ProcurementMinerals",
        "Text_ResourceTooltip_ProcurementCredits",
        "Text_ResourceTooltip_ProcurementAlliance",
        "Text_ResourceTooltip_ProcurementPersistentEventCurrency",
    ];

    private static ScreenManager Screens => ScreenManager.Get();

    public static string Describe(CurrencyType type) => LocUtil.Localize((int)type < s_Keys.Length
        ? s_Keys[(int)type]
        : EventManager.GetActiveEventCurrency(type)?.ProcurementDescription ?? "");

    /// <summary>A battle has no other pages, and a token needs its event.</summary>
    public static bool IsReachable(CurrencyType type) => Modes.Current != GameMode.Battle && type switch
    {
        CurrencyType.None => false,
        CurrencyType.Alliance => PlayerWallet.Get()!.GetPlayerAlliance() != 0,
        > CurrencyType.PersistentEventCurrency => EventManager.GetActiveEventCurrency(type) != null,
        _ => true,
    };

    /// <summary>Opens the page in place of what would cover it.</summary>
    public static void GoTo(CurrencyType type)
    {
        if (StoreOffers.IsSold(type))
        {
            NeedCurrencyScreen.HandleStoreButton(type);
            return;
        }

        ScreenType page = type switch
        {
            CurrencyType.HardCurrency => ScreenType.Achievements,
            CurrencyType.Alliance => ScreenType.AllianceUI,
            _ => ScreenType.EventHub,
        };
        Screens.UnwindStackAbove(page);
        // If the page is open once the screens above it are gone, nothing more is needed;
        // otherwise the whole stack is unwound before the page is opened.
        if (Screens.IsScreenOpen(page))
            return;
        Screens.UnwindStack();
        if (page == ScreenType.EventHub)
            EventHubScreen.Show();
        else
            Screens.OpenScreen(page);
    }
}
