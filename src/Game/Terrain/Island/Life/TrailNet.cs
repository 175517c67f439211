namespace Ironvale.Game.Island;

/// <summary>All trails of a base.</summary>
/// <param name="Doors">The position in front of each building, and the direction to that building.</param>
internal sealed record TrailNet((Vector2 Place, Vector2 Facing)[] Doors, Trail[] Trails)
{
    /// <summary>Returns the index of the nearest door.</summary>
    public int Nearest(Vector2 place) => Enumerable.Range(0, Doors.Length).MinBy(door => Vector2.DistanceSquared(Doors[door].Place, place));

    /// <summary>Picks a random trail from a door, turning back only if there is no other.</summary>
    /// <returns>The door at its end, and its points in walking order.</returns>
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
