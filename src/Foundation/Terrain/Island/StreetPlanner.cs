namespace Ironvale.Game.Island;

/// <summary>
/// Lays the streets of a base as people would: from the court of the headquarters to the doors of the buildings, through the gates in walls and with
/// few bends. Each new street leaves the nearest one, so that a few main ways lead everywhere. May run on any thread.
/// </summary>
internal sealed class StreetPlanner
{
    private const float CELL = .5f, WEST = -13, SOUTH = -28;
    private const int COLUMNS = 64, ROWS = 112, CELLS = COLUMNS * ROWS, SIDES = 4;

    /// <summary>Metres from the middle of a street to the next wall: at least, for all its width, and with a strip of grass.</summary>
    private const float CLEARANCE = .25f, TIGHT = .75f, ROOM = 1.25f;

    /// <summary>
    /// The metres of a detour that are better than a bend, than a metre in a narrow place or beside another street, and than a door out of sight.
    /// </summary>
    private const float BEND = 4, NARROW = 1.2f, BACK_DOOR = 2;

    /// <summary>Metres between the middles of two streets that run side by side, at least.</summary>
    private const float APART = 2;

    /// <summary>Metres from a street, and from a building with a street, within which another one needs none of its own.</summary>
    private const float BESIDE = 1.7f, NEIGHBOUR = 1.1f;

    /// <summary>Metres from a headquarters to where streets begin, below the rim of its round court.</summary>
    private const float COURT = 2;

    /// <summary>Where no street leads to the headquarters, others are only laid if they join so many buildings.</summary>
    private const int LEAST = 3;

    /// <summary>Cells over which a street gets wider towards the one that it leaves.</summary>
    private const int FLARE = 3;

    /// <summary>Metres from the corner of a building to its doors.</summary>
    private const float DOOR = .9f;

    /// <summary>Each is followed by the one to its left.</summary>
    private static readonly (int X, int Z)[] s_Steps = [(1, 0), (0, 1), (-1, 0), (0, -1)];

    private readonly bool[] m_IsBlocked = new bool[CELLS], m_IsTight = new bool[CELLS], m_IsNarrow = new bool[CELLS];

    /// <summary>For each cell and direction of arrival; behind them, for each cell from which one enters a building.</summary>
    private readonly float[] m_Costs = new float[CELLS * (SIDES + 1)];
    private readonly int[] m_Before = new int[CELLS * (SIDES + 1)];
    private readonly PriorityQueue<int, float> m_Open = new();

    /// <summary>The cells of each street, from the one that it leaves to a door.</summary>
    private readonly List<(int[] Cells, Vector2 Door)> m_Streets = [];

    /// <summary>The cells of the court and of all streets.</summary>
    private readonly HashSet<int> m_Court = [], m_Paved = [];
    private readonly Dictionary<int, (Plot Plot, int Side)> m_Doors = [];
    private readonly List<Plot> m_Waiting;
    private readonly StreetPaver m_Paver = new();

    private StreetPlanner(IReadOnlyCollection<Plot> plots, IEnumerable<Plot> walls, IslandShape shape)
    {
        for (int cell = 0; cell < CELLS; cell++)
            m_IsBlocked[cell] = !GroundPainter.IsSoil(shape, PlaceOf(cell).X, PlaceOf(cell).Y, CLEARANCE);
        foreach (Plot plot in plots.Concat(walls))
        {
            Mark(plot, CLEARANCE, m_IsBlocked);
            Mark(plot, TIGHT, m_IsTight);
            Mark(plot, ROOM, m_IsNarrow);
        }

        m_Waiting = [.. plots.Where(static plot => !plot.IsSmall && plot.Quarter != Quarter.Guns).OrderByDescending(static plot => plot.Width)];
    }

    /// <param name="plots">Those of all buildings; the largest is that of the headquarters.</param>
    /// <param name="walls">What stands between the posts of walls.</param>
    public static Road[] Plan(IReadOnlyCollection<Plot> plots, IEnumerable<Plot> walls, IslandShape shape)
    {
        var planner = new StreetPlanner(plots, walls, shape);
        for (float reach = COURT; planner.m_Waiting.Count > 1; reach = CLEARANCE + CELL)
            planner.ConnectLargest(reach);
        return [.. planner.m_Paver.Roads];
    }

    private static Vector2 PlaceOf(int cell) => new(WEST + (cell % COLUMNS + .5f) * CELL, SOUTH + (cell / COLUMNS + .5f) * CELL);

    private static int ColumnOf(float x) => Math.Clamp((int)MathF.Floor((x - WEST) / CELL), 0, COLUMNS - 1);

    private static int RowOf(float z) => Math.Clamp((int)MathF.Floor((z - SOUTH) / CELL), 0, ROWS - 1);

    private static IEnumerable<int> CellsWithin(Plot plot, float reach)
    {
        int west = ColumnOf(plot.X - plot.Width / 2 - reach), east = ColumnOf(plot.X + plot.Width / 2 + reach);
        int south = RowOf(plot.Z - plot.Depth / 2 - reach), north = RowOf(plot.Z + plot.Depth / 2 + reach);
        return from row in Enumerable.Range(south, north - south + 1)
               from column in Enumerable.Range(west, east - west + 1)
               let cell = row * COLUMNS + column
               where plot.Distance(PlaceOf(cell).X, PlaceOf(cell).Y, 0) < reach
               select cell;
    }

    private static void Mark(Plot plot, float reach, bool[] cells)
    {
        foreach (int cell in CellsWithin(plot, reach))
            cells[cell] = true;
    }

    private static float GapBetween(Plot a, Plot b) =>
        MathF.Max(MathF.Abs(a.X - b.X) - (a.Width + b.Width) / 2, MathF.Abs(a.Z - b.Z) - (a.Depth + b.Depth) / 2);

    /// <summary>Leads to all buildings that can be reached from the largest one which is left.</summary>
    private void ConnectLargest(float reach)
    {
        Plot root = m_Waiting[0];
        m_Waiting.RemoveAt(0);
        m_Court.Clear();
        m_Paved.Clear();
        m_Streets.Clear();
        var middle = new Vector2(root.X, root.Z);
        float radius = root.Width / 2 + reach;
        m_Court.UnionWith(CellsWithin(root, reach).Where(cell => !m_IsBlocked[cell] && Vector2.Distance(PlaceOf(cell), middle) < radius));
        while (m_Waiting.Count > 0 && FindNext(root) is { } end)
            Lay(end);
        if (reach == COURT || m_Streets.Count + 1 >= LEAST)
            m_Streets.ForEach(Pave);
    }

    /// <summary>A street may enter a building anywhere but at its corners, so that it needs no bend for it.</summary>
    private void FindDoors()
    {
        m_Doors.Clear();
        foreach (Plot plot in m_Waiting)
        {
            for (int side = 0; side < SIDES; side++)
            {
                (int x, int z) = s_Steps[side];
                float away = plot.Width / 2 + CLEARANCE + CELL / 2, most = plot.Width / 2 - DOOR;
                for (float aside = -most; aside <= most; aside += CELL)
                {
                    int cell = RowOf(plot.Z - z * away + x * aside) * COLUMNS + ColumnOf(plot.X - x * away + z * aside);
                    if (!m_IsBlocked[cell])
                        m_Doors[cell] = (plot, side);
                }
            }
        }
    }

    /// <returns>The cell in front of the door to which the shortest street would lead.</returns>
    private int? FindNext(Plot root)
    {
        FindDoors();
        Array.Fill(m_Costs, float.MaxValue);
        m_Open.Clear();
        foreach (int cell in m_Court.Union(m_Paved))
        {
            Vector2 aside = Vector2.Abs(PlaceOf(cell) - new Vector2(root.X, root.Z));
            for (int side = 0; side < SIDES; side++)
                Reach(cell * SIDES + side, -1, m_Paved.Contains(cell) ? 0 : MathF.Min(aside.X, aside.Y));
        }

        while (m_Open.TryDequeue(out int state, out float cost))
        {
            if (state >= CELLS * SIDES)
                return state - CELLS * SIDES;
            if (cost <= m_Costs[state])
                Spread(state, cost);
        }

        return null;
    }

    private void Spread(int state, float cost)
    {
        int cell = state / SIDES, from = state % SIDES;
        if (m_Doors.TryGetValue(cell, out (Plot Plot, int Side) door))
            Reach(CELLS * SIDES + cell, state, cost + (door.Side == from ? 0 : BEND) + (door.Side < 2 ? 0 : BACK_DOOR));
        for (int side = 0; side < SIDES; side++)
        {
            int column = cell % COLUMNS + s_Steps[side].X, row = cell / COLUMNS + s_Steps[side].Z, next = row * COLUMNS + column;
            if (column is >= 0 and < COLUMNS && row is >= 0 and < ROWS && !m_IsBlocked[next] && (side - from) % SIDES is not (2 or -2))
                Reach(next * SIDES + side, state, cost + CELL * CostOf(next) + (side == from ? 0 : BEND));
        }
    }

    private float CostOf(int cell) => 1 + (m_IsNarrow[cell] ? NARROW : 0) + (m_IsTight[cell] ? NARROW : 0);

    private void Reach(int state, int before, float cost)
    {
        if (cost >= m_Costs[state])
            return;
        m_Costs[state] = cost;
        m_Before[state] = before;
        m_Open.Enqueue(state, cost);
    }

    private void Lay(int end)
    {
        List<int> cells = [];
        for (int state = m_Before[CELLS * SIDES + end]; state >= 0; state = m_Before[state])
            cells.Add(state / SIDES);
        m_Paved.UnionWith(cells);
        (Plot plot, int side) = m_Doors[end];
        m_Waiting.RemoveAll(other =>
            GapBetween(plot, other) < NEIGHBOUR || cells.Exists(cell => other.Distance(PlaceOf(cell).X, PlaceOf(cell).Y, 0) < BESIDE));
        cells.Reverse();
        m_Streets.Add(([.. cells], PlaceOf(end) + new Vector2(s_Steps[side].X, s_Steps[side].Z) * (CLEARANCE + 2 * CELL)));
        foreach (int cell in cells)
            Mark(new Plot(PlaceOf(cell).X, PlaceOf(cell).Y, 0, 0), APART, m_IsNarrow);
    }

    private void Pave((int[] Cells, Vector2 Door) street)
    {
        m_Paver.Follow([.. street.Cells.Select(PlaceOf), street.Door]);
        if (street.Cells.Length > FLARE && !m_Court.Contains(street.Cells[0]))
            Widen(street.Cells[0], street.Cells[1] - street.Cells[0]);
    }

    /// <summary>Rounds the corners between a street and the one that it leaves.</summary>
    private void Widen(int junction, int step)
    {
        int aside = Math.Abs(step) == 1 ? COLUMNS : 1;
        foreach (int side in (int[])[aside, -aside])
        {
            if (Enumerable.Range(1, FLARE).All(i => m_Paved.Contains(junction + side * i)))
                m_Paver.Bend(PlaceOf(junction + side * FLARE), PlaceOf(junction), PlaceOf(junction + step * FLARE));
        }
    }
}
