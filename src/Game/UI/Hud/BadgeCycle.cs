namespace Ironvale.Game.UI;

/// <summary>The order in which badges are refreshed, one at a time.</summary>
public enum BadgeCycle
{
    Cargo,
    Units,
    Achievements,
    Alliance,
    Store,
    Event,
    Mail,
    News,
    Ads,
    Last,
}
