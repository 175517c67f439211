/*
 * Maps a faction to its opponent and to a zero-based number, with None as -1.
 */
namespace Ironvale.Rules;

/// <summary>The opposing faction, and the numbers that records use for factions.</summary>
public static class Factions
{
    public static Faction OppositeFaction(Faction faction) => faction switch
    {
        Faction.Brask => Faction.Skarn,
        Faction.Skarn => Faction.Brask,
        _ => faction,
    };

    public static Faction IntToFaction(int index) => index switch
    {
        0 => Faction.Brask,
        1 => Faction.Skarn,
        _ => Faction.None,
    };

    /// <summary>
    /// Undoes IntToFaction: Brask, 1 in the enum, becomes 0 and Skarn becomes 1.
    /// </summary>
    public static int FactionToInt(Faction faction) => faction == Faction.None ? -1 : (int)faction - 1;
}
