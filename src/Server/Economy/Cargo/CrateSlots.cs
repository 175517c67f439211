namespace Ironvale.Server;

/// <summary>The crate slots: seven for the heroes' faction, then seven for the other.</summary>
internal static class CrateSlots
{
    public const int ALL = 2 * PER_SIDE;
    private const int PER_SIDE = 7;
    private const int WON = 4;
    private const int FREE = 4;
    private const int QUEUED = 5;

    public static Faction SideOf(int slot) => Factions.IntToFaction(slot / PER_SIDE);

    /// <summary>The first empty slot for a crate won in battle, if any.</summary>
    public static int? FindEmpty(Side side, Faction faction) =>
        Enumerable.Range(Factions.FactionToInt(faction) * PER_SIDE, WON)
            .Select(slot => (int?)slot)
            .FirstOrDefault(slot => !side.Crates.ContainsKey(slot!.Value));

    /// <summary>A crate that has been waiting for a slot takes this one.</summary>
    public static void Vacate(Side side, int slot)
    {
        side.Crates.Remove(slot);
        if (side.WaitingCrates is not [Crate waiting, ..])
            return;
        side.WaitingCrates.RemoveAt(0);
        side.Crates[slot] = waiting;
    }

    public static int Free(Faction faction) => Factions.FactionToInt(faction) * PER_SIDE + FREE;

    /// <summary>The slot of the queued free crate.</summary>
    public static int Queued(Faction faction) => Factions.FactionToInt(faction) * PER_SIDE + QUEUED;
}
