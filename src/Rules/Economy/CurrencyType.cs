namespace Ironvale.Rules;

/// <summary>The kinds of currency, independent of faction. Gold is shown to players as Intel, and Unit as Credits.</summary>
public enum CurrencyType
{
    None = -1,
    HardCurrency,
    Gold,
    Oil,
    Metal,
    Unit,
    Alliance,
    PersistentEventCurrency,
    EventCurrency01,
    EventCurrency02,
    EventCurrency03,
    EventCurrency04,
    EventCurrency05,
    Last,
}
