namespace Ironvale.Rules;

/// <summary>The slots of a player's wallet: Gold to Unit exist once per faction; the rest are shared.</summary>
public enum FactionCurrency
{
    None = -1,
    HardCurrency,
    Gold,
    Oil,
    Metal,
    Unit,
    SkarnGold,
    SkarnOil,
    SkarnMetal,
    SkarnUnit,
    AllianceCurrency,
    PersistentEventCurrency,
    EventCurrency01,
    EventCurrency02,
    EventCurrency03,
    EventCurrency04,
    EventCurrency05,
    NumTypes,
}
