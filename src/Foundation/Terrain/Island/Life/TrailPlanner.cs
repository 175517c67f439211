namespace Ironvale.Game.Island;

/// <summary>Plans the footpaths of a base: around buildings, and shared where possible. May run on any thread.</summary>
internal sealed class TrailPlanner
{
    private const float CELL = .5f, WEST = -13, SOUTH = -28;
    private const int COLUMNS = 64, ROWS = 112;

    /// <summary>Distance in metres from a wall to the middle of a trail, and from a door to the villager in front of it.</summary>
    private const float ROOM = .2f, DOORSTEP = .6f;

    /// <summary>Path cost of a step on grass, on a trail, and over a wall, which only those do who are shut in.</summary>
    private const float GRASS = 1, TRODDEN = .45f, WALL = 60;

    private static readonly (int X, int Z)[] s_Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    /// <summary>The two sides that face the camera come first.</summary>
    private static readonly Vector2[] s_Sides = [-Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX, Vector2.UnitY];

    private readonly bool[] m_IsBlocked = new bool[COLUMNS * ROWS];
    private readonly bool[] m_IsWall = new bool[COLUMNS * ROWS];
    private readonly bool[] m_IsTrodden = new bool[COLUMNS * ROWS];
    private readonly float[] m_Costs = new float[COLUMNS * ROWS];
    private readonly int[] m_Before = new int[COLUMNS * ROWS];
    private readonly PriorityQueue<int, float> m_Open = new();

    private TrailPlanner(IEnumerable<Plot> plots, IEnumerable<Plot> walls)
    {
        foreach (Plot plot in plots)
            Block(plot, m_IsBlocked);
        foreach (Plot wall in walls)
            Block(wall, m_IsWall);
    }

    public static TrailNet Plan(IReadOnlyCollection<Plot> plots, params Vector2[] walkers) => Plan(plots, [], walkers);

    /// <param name="walls">What stands between the posts of walls.</param>
    /// <param name="walkers">The positions of those who are on their way already.</param>
    public static TrailNet Plan(IReadOnlyCollection<Plot> plots, Plot[] walls, Vector2[] walkers)
    {
        var planner = new TrailPlanner(plots, walls);
        (Vector2 Place, Vector2 Facing)[] doors = [.. plots.Where(static plot => !plot.IsSmall).Select(planner.FindDoor).OfType<(Vector2, Vector2)>()];
        Trail[] trails = [.. planner.Connect(doors)];
        return new TrailNet(doors, trails, doors.Length == 0 ? [] : Array.ConvertAll(walkers, place => planner.FindReturn(place, doors)));
    }

    private static Vector2 PlaceOf(int cell) => new(WEST + (cell % COLUMNS + .5f) * CELL, SOUTH + (cell / COLUMNS + .5f) * CELL);

    /// <summary>Returns -1 outside the building area.</summary>
    private static int CellAt(Vector2 place)
    {
        int x = (int)MathF.Floor((place.X - WEST) / CELL), z = (int)MathF.Floor((place.Y - SOUTH) / CELL);
        return x is >= 0 and < COLUMNS && z is >= 0 and < ROWS ? z * COLUMNS + x : -1;
    }

    private static void Block(Plot plot, bool[] cells)
    {
        for (float z = plot.Z - plot.Depth / 2 - ROOM; z <= plot.Z + plot.Depth / 2 + ROOM; z += CELL / 2)
        {
            for (float x = plot.X - plot.Width / 2 - ROOM; x <= plot.X + plot.Width / 2 + ROOM; x += CELL / 2)
            {
                if (CellAt(new Vector2(x, z)) is >= 0 and var cell && plot.Distance(PlaceOf(cell).X, PlaceOf(cell).Y, 0) < ROOM)
                    cells[cell] = true;
            }
        }
    }

    private bool IsFree(Vector2 place) => CellAt(place) is >= 0 and var cell && !m_IsBlocked[cell] && !m_IsWall[cell];

    private (Vector2 Place, Vector2 Facing)? FindDoor(Plot plot)
    {
        foreach (Vector2 side in s_Sides)
        {
            Vector2 place = new Vector2(plot.X, plot.Z) + side * (new Vector2(plot.Width, plot.Depth) / 2 + new Vector2(DOORSTEP));
            if (IsFree(place))
                return (place, -side);
        }

        return null;
    }

    /// <summary>Connects each door to the nearest one that is already connected.</summary>
    private IEnumerable<Trail> Connect((Vector2 Place, Vector2 Facing)[] doors)
    {
        var joined = new List<int> { 0 };
        var waiting = Enumerable.Range(1, Math.Max(doors.Length - 1, 0)).ToList();
        while (waiting.Count > 0)
        {
            (int from, int to) = (from near in joined from far in waiting select (near, far))
                .MinBy(pair => Vector2.DistanceSquared(doors[pair.near].Place, doors[pair.far].Place));
            waiting.Remove(to);
            if (Find(doors[from].Place, doors[to].Place) is not { } way)
                continue;
            joined.Add(to);
            yield return new Trail(from, to, way);
        }
    }

    /// <summary>Somebody a building was put on walks straight out of it.</summary>
    private (int Door, Vector2[] Way) FindReturn(Vector2 place, (Vector2 Place, Vector2 Facing)[] doors)
    {
        int nearest = Enumerable.Range(0, doors.Length).MinBy(door => Vector2.DistanceSquared(doors[door].Place, place));
        Vector2 end = doors[nearest].Place;
        return (nearest, (IsFree(place) ? Find(place, end) : null) ?? [end]);
    }

    private Vector2[]? Find(Vector2 from, Vector2 to)
    {
        int start = CellAt(from), end = CellAt(to);
        Array.Fill(m_Costs, float.MaxValue);
        m_Open.Clear();
        m_Costs[start] = 0;
        m_Before[start] = -1;
        m_Open.Enqueue(start, 0);
        while (m_Open.TryDequeue(out int cell, out _) && cell != end)
            Spread(cell, to);
        if (m_Costs[end] == float.MaxValue)
            return null;

        var way = new List<Vector2> { to };
        for (int cell = m_Before[end]; cell >= 0 && cell != start; cell = m_Before[cell])
        {
            m_IsTrodden[cell] = true;
            way.Add(PlaceOf(cell));
        }

        way.Add(from);
        way.Reverse();
        return Straighten(way);
    }

    private void Spread(int cell, Vector2 goal)
    {
        foreach ((int x, int z) in s_Steps)
        {
            int column = cell % COLUMNS + x, row = cell / COLUMNS + z, next = row * COLUMNS + column;
            if (column is < 0 or >= COLUMNS || row is < 0 or >= ROWS || m_IsBlocked[next] || m_IsBlocked[cell + x] || m_IsBlocked[cell + z * COLUMNS])
                continue;
            float cost = m_Costs[cell] + (x * z == 0 ? CELL : CELL * 1.414f) * (m_IsWall[next] ? WALL : m_IsTrodden[next] ? TRODDEN : GRASS);
            if (cost >= m_Costs[next])
                continue;
            m_Costs[next] = cost;
            m_Before[next] = cell;
            m_Open.Enqueue(next, cost + Vector2.Distance(PlaceOf(next), goal) * TRODDEN);
        }
    }

    /// <summary>Removes unnecessary waypoints.</summary>
    private Vector2[] Straighten(List<Vector2> way)
    {
        var kept = new List<Vector2> { way[0] };
        for (int i = 1; i < way.Count - 1; i++)
        {
            if (!IsOpen(kept[^1], way[i + 1]))
                kept.Add(way[i]);
        }

        kept.Add(way[^1]);
        return [.. kept];
    }

    private bool IsOpen(Vector2 from, Vector2 to)
    {
        int steps = (int)(Vector2.Distance(from, to) / CELL * 3) + 1;
        for (int i = 0; i <= steps; i++)
        {
            if (!IsFree(Vector2.Lerp(from, to, i / (float)steps)))
                return false;
        }

        return true;
    }
}
