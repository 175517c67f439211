namespace Ironvale.Game.Island;

/// <summary>All trails of a base.</summary>
/// <param name="Returns">For each walker the door nearest to them, and the way there.</param>
internal sealed record TrailNet(Doorstep[] Doors, Trail[] Trails, (int Door, Vector2[] Way)[] Returns)
{
    /// <summary>Metres between those who wait because a door has no room for them.</summary>
    private const float SPARE = 1.6f;

    private readonly HashSet<(int Door, int Place)> m_Taken = [], m_Present = [];

    /// <summary>Reserves the first free place in front of a door for somebody who is on the way there.</summary>
    public int Take(int door)
    {
        int place = 0;
        while (!m_Taken.Add((door, place)))
            place++;
        return place;
    }

    /// <summary>Returns where one stands who has taken a place. Those for whom there is no room stand behind the first.</summary>
    public Vector2 Find(int door, int place)
    {
        Doorstep step = Doors[door];
        return place == 1 && step.Beside is { } beside ? beside : step.Place - step.Facing * (place * SPARE);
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

    private bool HasRoom(int door) => !Doors[door].IsObscure
        && (!m_Taken.Contains((door, 0)) || (Doors[door].Beside != null && !m_Taken.Contains((door, 1))));
}
