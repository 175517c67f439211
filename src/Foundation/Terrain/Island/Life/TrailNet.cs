namespace Ironvale.Game.Island;

/// <summary>All trails of a base.</summary>
/// <param name="Doors">The position in front of each building, and the direction to that building.</param>
/// <param name="Returns">For each walker the door nearest to them, and the way there.</param>
internal sealed record TrailNet((Vector2 Place, Vector2 Facing)[] Doors, Trail[] Trails, (int Door, Vector2[] Way)[] Returns)
{
    /// <summary>So many fit side by side in front of a door without being drawn over each other.</summary>
    private const int ROOM = 2;

    private readonly HashSet<(int Door, int Place)> m_Taken = [], m_Present = [];

    /// <summary>Reserves the first free place in front of a door for somebody who is on the way there.</summary>
    public int Take(int door)
    {
        int place = 0;
        while (!m_Taken.Add((door, place)))
            place++;
        return place;
    }

    /// <summary>Call it when the one who has taken a place gets there.</summary>
    public void Arrive(int door, int place) => m_Present.Add((door, place));

    public bool IsPresent(int door, int place) => m_Present.Contains((door, place));

    public void Release(int door, int place)
    {
        m_Taken.Remove((door, place));
        m_Present.Remove((door, place));
    }

    /// <summary>Picks a random trail from a door to one with a free place, turning back only if there is no other.</summary>
    /// <returns>The door at its end, and its points in walking order.</returns>
    public (int Door, Vector2[] Way)? Leave(int door, int cameFrom)
    {
        Trail[] ways = [.. Trails.Where(trail => (trail.From == door && HasRoom(trail.To)) || (trail.To == door && HasRoom(trail.From)))];
        Trail[] onward = [.. ways.Where(trail => trail.From != cameFrom && trail.To != cameFrom)];
        ways = onward.Length > 0 ? onward : ways;
        if (ways.Length == 0)
            return null;
        Trail chosen = ways[Rng.Shared.Int(0, ways.Length)];
        return chosen.From == door ? (chosen.To, chosen.Points) : (chosen.From, [.. chosen.Points.Reverse()]);
    }

    private bool HasRoom(int door) => Enumerable.Range(0, ROOM).Any(place => !m_Taken.Contains((door, place)));
}
