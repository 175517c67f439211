namespace Ironvale.Server;

/// <summary>The places for crates: seven for the heroes' side, then seven for the other.</summary>
internal static class CrateSlots
{
    public const int ALL = 2 * PER_SIDE;
    private const int PER_SIDE = 7;
    private const int WON = 4;
    private const int FREE = 4;
    private const int QUEUED = 5;

    public static Faction SideOf(int slot) => Factions.IntToFaction(slot / PER_SIDE);

    /// <summary>The first empty place for a crate that was won, if there is one.</summary>
    public static int? FindEmpty(Side side, Faction faction) =>
        Enumerable.Range(Factions.FactionToInt(faction) * PER_SIDE, WON)
            .Select(slot => (int?)slot)
            .FirstOrDefault(slot => !side.Crates.ContainsKey(slot!.Value));

    public static int Free(Faction faction) => Factions.FactionToInt(faction) * PER_SIDE + FREE;

    /// <summary>Where the next free crate waits behind the present one.</summary>
    public static int Queued(Faction faction) => Factions.FactionToInt(faction) * PER_SIDE + QUEUED;
}
