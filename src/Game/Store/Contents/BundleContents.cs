namespace Ironvale.Game;

/// <summary>The kinds of content that an offer shows.</summary>
public enum BundleContents
{
    Gems,
    Crate,
    Oil,
    Metal,
    Credits,
    Items,
    More,
    SpeedUps,
    Cards,
    Intel,
    SpecificCard,
    RandomRarityCard,
    RandomRarityItem,
    PersistentEventCurrency,
    EventCurrency01,
    EventCurrency02,
    EventCurrency03,
    EventCurrency04,
    EventCurrency05,
    Last,
}
