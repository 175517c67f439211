/*
 * Maps the item names of currency rows to currency types, for DropData to set its type while
 * loading.
 */
namespace Ironvale.Rules;

/// <summary>The names that drop rows use for currencies.</summary>
public static class CurrencyNames
{
    /// <summary>
    /// The match is exact and case-sensitive. Null means that the name is no currency, which lets
    /// the caller keep the type it has.
    /// </summary>
    public static CurrencyType? Find(string itemName) => itemName switch
    {
        "Currency_Diamonds" => CurrencyType.HardCurrency,
        "Currency_Intel" => CurrencyType.Gold,
        "Currency_Oil" => CurrencyType.Oil,
        "Currency_Minerals" => CurrencyType.Metal,
        "Currency_Credits" => CurrencyType.Unit,
        "Currency_PersistentEvent" => CurrencyType.PersistentEventCurrency,
        "Currency_Event01" => CurrencyType.EventCurrency01,
        "Currency_Event02" => CurrencyType.EventCurrency02,
        "Currency_Event03" => CurrencyType.EventCurrency03,
        _ => null,
    };
}
