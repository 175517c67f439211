namespace Ironvale.Engine;

/// <summary>The navigation step of a frame: obstacles are carved, paths are searched, then agents move.</summary>
internal static class Navigation
{
    private static readonly List<NavObstacle> s_Obstacles = [];
    private static readonly NavSearch s_Search = new();

    static Navigation() => Host.OnReset(static () =>
    {
        s_Obstacles.Clear();
        Grids.Clear();
        Agents.Clear();
    });

    public static List<NavGrid> Grids { get; } = [];

    public static List<NavAgent> Agents { get; } = [];

    /// <summary>The obstacle stays listed until a step finds it disabled and has removed its carving.</summary>
    public static void Add(NavObstacle obstacle)
    {
        if (!s_Obstacles.Contains(obstacle))
            s_Obstacles.Add(obstacle);
    }

    public static void CarveAll(NavGrid grid)
    {
        foreach (NavObstacle obstacle in s_Obstacles)
        {
            if (obstacle.Carved is { } box)
                grid.Carve(box, 1);
        }
    }

    public static void Step(float seconds)
    {
        foreach (NavObstacle obstacle in s_Obstacles)
            UpdateCarving(obstacle);
        s_Obstacles.RemoveAll(static obstacle => obstacle.Carved == null);
        foreach (NavAgent agent in Agents)
            agent.Advance(seconds);
    }

    public static NavPathStatus FindPath(Vector3 from, Vector3 to, int mask, List<Vector3> corners)
    {
        corners.Clear();
        return FindRegions(mask) is { } regions ? s_Search.FindPath(regions, from, to, corners) : NavPathStatus.Invalid;
    }

    /// <summary>Whether <see cref="FindPath"/> would find a complete path; much cheaper.</summary>
    public static bool AreConnected(Vector3 from, Vector3 to, int mask) =>
        FindRegions(mask) is { } regions && NavSearch.AreConnected(regions, new Vector2(from.X, from.Z), new Vector2(to.X, to.Z), out _, out _);

    /// <summary>The length of the way in metres; infinite if there is none. Many goals from one place cost little more than one.</summary>
    public static float Measure(Vector3 from, Vector3 to, int mask) =>
        FindRegions(mask) is { } regions
            && NavSearch.AreConnected(regions, new Vector2(from.X, from.Z), new Vector2(to.X, to.Z), out int first, out int last)
            ? regions.Distances.Measure(first, last)
            : float.PositiveInfinity;

    /// <summary>The regions of the first grid that has every area of the mask.</summary>
    private static NavRegions? FindRegions(int mask)
    {
        foreach (NavGrid grid in Grids)
        {
            if (mask != 0 && (grid.AreaMask & mask) == mask)
                return grid.RegionsOf(mask);
        }

        return null;
    }

    private static void UpdateCarving(NavObstacle obstacle)
    {
        NavBox? wanted = obstacle.Exists() && obstacle.IsRunning ? obstacle.Footprint : null;
        if (wanted == obstacle.Carved)
            return;
        foreach (NavGrid grid in Grids)
        {
            if (obstacle.Carved is { } before)
                grid.Carve(before, -1);
            if (wanted is { } after)
                grid.Carve(after, 1);
        }

        obstacle.Carved = wanted;
    }
}
