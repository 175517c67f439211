namespace Ironvale.Game.Island;

/// <summary>All trails of a base.</summary>
/// <param name="Doors">Where one stands in front of each building, and which way it lies from there.</param>
internal sealed record TrailNet((Vector2 Place, Vector2 Facing)[] Doors, Trail[] Trails)
{
    /// <summary>The door nearest to a place.</summary>
    public int Nearest(Vector2 place) => Enumerable.Range(0, Doors.Length).MinBy(door => Vector2.DistanceSquared(Doors[door].Place, place));

    /// <summary>Any way that leads on from a door, back only where there is no other.</summary>
    /// <returns>Where it ends, and its points in the order of the walk.</returns>
    public (int Door, Vector2[] Way)? Leave(int door, int cameFrom)
    {
        Trail[] ways = [.. Trails.Where(trail => trail.From == door || trail.To == door)];
        Trail[] onward = [.. ways.Where(trail => trail.From != cameFrom && trail.To != cameFrom)];
        ways = onward.Length > 0 ? onward : ways;
        if (ways.Length == 0)
            return null;
        Trail chosen = ways[Rng.Shared.Int(0, ways.Length)];
        return chosen.From == door ? (chosen.To, chosen.Points) : (chosen.From, [.. chosen.Points.Reverse()]);
    }
}
