namespace Ironvale.Game.Island;

/// <summary>Plans the footpaths of a base: around buildings, and shared where possible. May run on any thread.</summary>
internal sealed class TrailPlanner
{
    private const float CELL = .5f, WEST = -13, SOUTH = -28;
    private const int COLUMNS = 64, ROWS = 112;

    /// <summary>Distance in metres from a wall to the middle of a trail.</summary>
    private const float ROOM = .2f;

    /// <summary>Metres between two people, as seen by the player: their heads are wider than their shoulders.</summary>
    private const float BODY = 2;

    /// <summary>Metres around a trap in which somebody would seem to stand on it.</summary>
    private const float TRAP = .9f;

    /// <summary>Metres beyond that within which a load on somebody's back would stick in the wall.</summary>
    private const float LOAD = .6f;

    /// <summary>
    /// The height of a building as a fraction of its width, the metres of a person that it may hide, and the metres on the ground that each metre of
    /// its height hides.
    /// </summary>
    private const float TALL = 1.5f, KNEES = .6f, SHADE = .84f;

    /// <summary>
    /// Path cost of a step on grass, on a trail, where one isn't seen well or meets others, and over a wall, which only those do who are shut in; and
    /// how many times as much it is right beside a building.
    /// </summary>
    private const float GRASS = 1, TRODDEN = .45f, OBSCURE = 8, WALL = 600, TIGHT = 10;

    private static readonly (int X, int Z)[] s_Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    /// <summary>Metres from a door to the villager in front of it. Nearer ones seem to stand on the building, but there may be no room.</summary>
    private static readonly float[] s_Doorsteps = [1.3f, .8f];

    /// <summary>The two sides that face the camera come first.</summary>
    private static readonly Vector2[] s_Sides = [-Vector2.UnitY, -Vector2.UnitX, Vector2.UnitX, Vector2.UnitY];

    private readonly bool[] m_IsBlocked = new bool[COLUMNS * ROWS];
    private readonly bool[] m_IsWall = new bool[COLUMNS * ROWS];
    private readonly bool[] m_IsTrodden = new bool[COLUMNS * ROWS];

    /// <summary>Where somebody would be hidden by a building, or seem to stand on a trap or in another person.</summary>
    private readonly bool[] m_IsObscure = new bool[COLUMNS * ROWS];

    /// <summary>The part of it around traps, through which no way is straightened.</summary>
    private readonly bool[] m_IsTrapped = new bool[COLUMNS * ROWS];

    /// <summary>Right beside buildings.</summary>
    private readonly bool[] m_IsTight = new bool[COLUMNS * ROWS];
    private readonly float[] m_Costs = new float[COLUMNS * ROWS];
    private readonly int[] m_Before = new int[COLUMNS * ROWS];
    private readonly PriorityQueue<int, float> m_Open = new();

    private TrailPlanner(IEnumerable<Plot> plots, IEnumerable<Plot> walls)
    {
        foreach (Plot plot in plots)
        {
            Block(plot, m_IsBlocked);
            Block(plot.Widen(LOAD), m_IsTight);
            Obscure(plot);
        }

        foreach (Plot wall in walls)
            Block(wall, m_IsWall);
    }

    /// <param name="walls">What stands between the posts of walls.</param>
    /// <param name="streets">Those who walk keep to them where they can.</param>
    /// <param name="walkers">The positions of those who are on their way already.</param>
    /// <param name="bystanders">The positions of those who never leave them.</param>
    public static TrailNet Plan(IReadOnlyCollection<Plot> plots, Plot[] walls, Road[] streets, Vector2[] walkers, Vector2[] bystanders)
    {
        var planner = new TrailPlanner(plots, walls);
        Array.ForEach(streets, planner.Tread);
        Array.ForEach(bystanders, planner.Occupy);
        Doorstep[] doors =
        [
            .. plots.Where(static plot => !plot.IsSmall).Select(planner.FindDoor).OfType<Doorstep>().OrderBy(static door => door.IsObscure),
        ];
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

    /// <summary>Marks the strip behind a building, and what is around a trap.</summary>
    private void Obscure(Plot plot)
    {
        if (plot.IsSmall)
        {
            Plot around = plot with { Width = plot.Width + 2 * TRAP, Depth = plot.Depth + 2 * TRAP };
            Block(around, m_IsObscure);
            Block(around, m_IsTrapped);
        }

        float strip = plot.IsSmall ? 0 : (MathF.Min(plot.Width, plot.Depth) * TALL - KNEES) * SHADE;
        for (float way = 0; way < strip; way += CELL)
            Block(plot with { X = plot.X + GameView.Away.X * way, Z = plot.Z + GameView.Away.Y * way }, m_IsObscure);
    }

    private void Tread(Road street)
    {
        for (float way = 0; way <= Vector2.Distance(street.From, street.To); way += CELL / 2)
        {
            if (CellAt(street.From + Vector2.Normalize(street.To - street.From) * way) is >= 0 and var cell)
                m_IsTrodden[cell] = true;
        }
    }

    /// <summary>Keeps others away from somebody who stands there.</summary>
    private void Occupy(Vector2 place) => Block(new Plot(place.X, place.Y, 2 * (BODY - ROOM), 2 * (BODY - ROOM)), m_IsObscure);

    private bool IsClear(Vector2 place) => IsFree(place) && !m_IsObscure[CellAt(place)];

    private bool IsFree(Vector2 place) => CellAt(place) is >= 0 and var cell && !m_IsBlocked[cell] && !m_IsWall[cell];

    /// <summary>Prefers a side where people are seen well.</summary>
    private Doorstep? FindDoor(Plot plot)
    {
        (Vector2 Side, Vector2 Place)[] places =
        [
            .. from side in s_Sides
            from distance in s_Doorsteps
            let inFront = new Vector2(plot.X, plot.Z) + side * (new Vector2(plot.Width, plot.Depth) / 2 + new Vector2(distance))
            where IsFree(inFront)
            orderby IsClear(inFront) descending
            select (side, inFront),
        ];
        if (places.Length == 0)
            return null;
        (Vector2 outwards, Vector2 place) = places[0];
        Vector2 along = new(-outwards.Y, outwards.X);
        if (!IsClear(place))
            return new Doorstep(place, -outwards, Beside: null, IsObscure: true);
        along *= BODY / MathF.Abs(along.X * GameView.Away.Y - along.Y * GameView.Away.X);
        Vector2? beside = IsClear(place + along) ? place + along : IsClear(place - along) ? place - along : null;
        Occupy(place);
        if (beside is { } second)
            Occupy(second);
        return new Doorstep(place, -outwards, beside, IsObscure: false);
    }

    /// <summary>Connects each door to the nearest one that is already connected. No way leads over an obscure one.</summary>
    private IEnumerable<Trail> Connect(Doorstep[] doors)
    {
        var joined = new List<int> { 0 };
        var waiting = Enumerable.Range(1, Math.Max(doors.Length - 1, 0)).ToList();
        while (waiting.Count > 0)
        {
            (int from, int to) = (from near in joined from far in waiting select (near, far))
                .OrderBy(pair => doors[pair.far].IsObscure || doors[pair.near].IsObscure)
                .ThenBy(pair => Vector2.DistanceSquared(doors[pair.near].Place, doors[pair.far].Place)).First();
            waiting.Remove(to);
            if (Find(doors[from].Place, doors[to].Place) is not { } way)
                continue;
            joined.Add(to);
            yield return new Trail(from, to, way);
        }
    }

    /// <summary>Somebody a building was put on walks straight out of it.</summary>
    private (int Door, Vector2[] Way) FindReturn(Vector2 place, Doorstep[] doors)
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
            float cost = m_Costs[cell] + (x * z == 0 ? CELL : CELL * 1.414f) * CostOf(next);
            if (cost >= m_Costs[next])
                continue;
            m_Costs[next] = cost;
            m_Before[next] = cell;
            m_Open.Enqueue(next, cost + Vector2.Distance(PlaceOf(next), goal) * TRODDEN);
        }
    }

    private float CostOf(int cell) => (m_IsTight[cell] ? TIGHT : 1) * GetGroundCost(cell);

    private float GetGroundCost(int cell) => m_IsWall[cell] ? WALL : m_IsObscure[cell] ? OBSCURE : m_IsTrodden[cell] ? TRODDEN : GRASS;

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
        bool isTight = m_IsTight[CellAt(from)] || m_IsTight[CellAt(to)];
        for (int i = 0; i <= steps; i++)
        {
            Vector2 place = Vector2.Lerp(from, to, i / (float)steps);
            if (!IsFree(place) || m_IsTrapped[CellAt(place)] || (m_IsTight[CellAt(place)] && !isTight))
                return false;
            if (!IsClear(place) && MathF.Min(Vector2.Distance(place, from), Vector2.Distance(place, to)) > 2 * BODY)
                return false;
        }

        return true;
    }
}
