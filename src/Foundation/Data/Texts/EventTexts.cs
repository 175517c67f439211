/*
 * Picks an event's title or description key by faction and localizes it; any faction other than
 * Skarn gets the Brask text.
 */
namespace Ironvale.Game;

/// <summary>Localized texts of events, which differ by faction.</summary>
public static class EventTexts
{
    public static string GetLocalizedTitle(this EventData row, Faction faction) =>
        LocUtil.Localize(faction == Faction.Skarn ? row.TitleLocSkarn : row.TitleLocBrask);

    public static string GetLocalizedDescription(this EventData row, Faction faction) =>
        LocUtil.Localize(faction == Faction.Skarn ? row.DescLocSkarn : row.DescLocBrask);
}
