/*
 * Links a token to its event and to the wallet slot that holds it, which is how EventCurrencyDB
 * finds it.
 */
namespace Ironvale.Rules;

/// <summary>A token that an event awards and its shop accepts.</summary>
[Sheet(JSON_NAME)]
public sealed class EventCurrency : IDataDictItem<string>
{
    public const string JSON_NAME = "EventData_EventCurrency";

    public string ID = "";
    [LinksTo<EventData>(Required = true)] public string EventID = "";

    /// <summary>The wallet slot.</summary>
    public int CurrencyIndex;
    [TextKey] public string CurrencyName = "";
    [TextKey] public string CurrencyDescription = "";
    [TextKey] public string ProcurementDescription = "";
    [SpriteName] public string CurrencySprite = "";

    /// <summary>
    /// The number is cast unchecked and counts wallet slots, not CurrencyType values:
    /// EventCurrency01 is 11 here but 6 there.
    /// </summary>
    public FactionCurrency CurrencyType => (FactionCurrency)CurrencyIndex;

    public string GetID() => ID;
}
