namespace Ironvale.Rules;

/// <summary>The tokens of the events.</summary>
public sealed class EventCurrencyDB : DataBase<EventCurrency, string>
{
    private ILookup<string, EventCurrency> m_ByEventID = null!;

    /// <summary>The wallet slot of an event token; -1 for any other currency.</summary>
    public static int CurrencyTypeToIndex(CurrencyType currency) =>
        currency >= CurrencyType.EventCurrency01 ? (int)Currencies.ConvertCurrency(currency, Faction.None) : -1;

    /// <summary>None for a slot that holds no event token.</summary>
    public static CurrencyType FactionCurrencyToCurrencyType(FactionCurrency slot) =>
        slot >= FactionCurrency.EventCurrency01 ? Currencies.ConvertCurrency(slot) : CurrencyType.None;

    /// <summary>The tokens of an event by wallet slot.</summary>
    public EventCurrency[] ByEventID(string eventID) => [.. m_ByEventID[eventID]];

    public EventCurrency? ByEventIdAndIndex(string eventID, int currencyIndex)
    {
        foreach (EventCurrency row in m_ByEventID[eventID])
        {
            if (row.CurrencyIndex == currencyIndex)
                return row;
        }

        return null;
    }

    /// <summary>The token that a currency represents in the running event.</summary>
    public EventCurrency? GetActiveEventCurrency(CurrencyType currency, DateTime now) =>
        Tables.Events.GetActive(now) is { } running ? ByEventIdAndIndex(running.ID, CurrencyTypeToIndex(currency)) : null;

    /// <summary>The running event's token, or else that of the event which uses this currency: tokens outlast their event.</summary>
    public EventCurrency? GetEventCurrency(CurrencyType currency, DateTime now) =>
        GetActiveEventCurrency(currency, now) ?? GetValues().Find(row => row.CurrencyIndex == CurrencyTypeToIndex(currency));

    protected override void OnAllSheetsLoaded() =>
        m_ByEventID = GetValues().OrderBy(row => row.CurrencyIndex).ToLookup(row => row.EventID);
}
