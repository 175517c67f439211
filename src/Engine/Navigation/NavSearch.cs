namespace Ironvale.Engine;

/// <summary>A* over a grid, with the result pulled tight by line of sight. All storage is reused between searches.</summary>
internal sealed class NavSearch
{
    /// <summary>How far a start inside an obstacle may lie from open ground: units come out of buildings.</summary>
    private const float START_REACH = 6;
    private const float END_REACH = 1;
    private const float DIAGONAL = 1.4142135f;

    /// <summary>Breaks the many ties of an open field in favour of cells nearer to the goal.</summary>
    private const float GREED = 1.01f;

    private readonly PriorityQueue<int, float> m_Open = new(4096);
    private readonly List<Vector2> m_Points = new(512);
    private Node[] m_Nodes = [];

    /// <summary>Nodes with another stamp count as unvisited, which saves clearing the array.</summary>
    private int m_Stamp;

    public NavPathStatus FindPath(NavRegions regions, Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Add(from);
        Vector2 start = new(from.X, from.Z), end = new(to.X, to.Z);
        if (!AreConnected(regions, start, end, out int first, out int last))
            return NavPathStatus.Partial;

        Vector2 openStart = OpenPoint(regions, start, first), openEnd = OpenPoint(regions, end, last);
        m_Points.Clear();
        m_Points.Add(openStart);
        if (!regions.IsClear(openStart, openEnd))
            AddCells(regions, first, last);
        m_Points.Add(openEnd);

        // The first pass leaves a corner wherever sight breaks; the second drops those that later corners made needless.
        PullTight(regions);
        PullTight(regions);
        foreach (Vector2 point in m_Points)
        {
            if (point != start && point != end)
                corners.Add(new Vector3(point.X, from.Y, point.Y));
        }

        corners.Add(to);
        return NavPathStatus.Complete;
    }

    /// <param name="regions">Where the path may lead.</param>
    /// <param name="start">x and z.</param>
    /// <param name="end">x and z.</param>
    /// <param name="first">The open cell at the start.</param>
    /// <param name="last">The open cell at the end, or −1 when no path leads there.</param>
    public static bool AreConnected(NavRegions regions, Vector2 start, Vector2 end, out int first, out int last)
    {
        first = regions.NearestOpenCell(start, START_REACH);
        last = first < 0 ? -1 : regions.NearestOpenCell(end, END_REACH, regions[first]);
        return last >= 0;
    }

    private static Vector2 OpenPoint(NavRegions regions, Vector2 point, int cell) =>
        regions.Grid.CellAt(point) == (cell % regions.Width, cell / regions.Width) ? point : regions.PlaceOf(cell);

    /// <summary>Searches backwards, so that following the parents yields the cells in walking order.</summary>
    private void AddCells(NavRegions regions, int first, int last)
    {
        if (m_Nodes.Length < regions.Width * regions.Depth)
            m_Nodes = new Node[regions.Width * regions.Depth];
        m_Stamp++;
        m_Open.Clear();
        m_Nodes[last] = new Node { Stamp = m_Stamp, Parent = -1 };
        for (int cell = last; cell != first; cell = m_Open.Dequeue())
        {
            if (!m_Nodes[cell].IsExpanded)
                Expand(regions, cell, first % regions.Width, first / regions.Width);
        }

        for (int cell = first; cell >= 0; cell = m_Nodes[cell].Parent)
            m_Points.Add(regions.PlaceOf(cell));
    }

    private void Expand(NavRegions regions, int cell, int goalX, int goalZ)
    {
        m_Nodes[cell].IsExpanded = true;
        (int row, int column) = Math.DivRem(cell, regions.Width);
        foreach ((int stepX, int stepZ) in NavRegions.Steps)
        {
            if (!regions.CanStep(column, row, stepX, stepZ))
                continue;
            int x = column + stepX, z = row + stepZ;
            float cost = m_Nodes[cell].Cost + (stepX != 0 && stepZ != 0 ? DIAGONAL : 1);
            ref Node next = ref m_Nodes[z * regions.Width + x];
            if (next.Stamp == m_Stamp && (next.IsExpanded || next.Cost <= cost))
                continue;
            next = new Node { Stamp = m_Stamp, Parent = cell, Cost = cost };
            int dx = Math.Abs(goalX - x), dz = Math.Abs(goalZ - z);
            m_Open.Enqueue(z * regions.Width + x, cost + GREED * (Math.Max(dx, dz) + (DIAGONAL - 1) * Math.Min(dx, dz)));
        }
    }

    private void PullTight(NavRegions regions)
    {
        int kept = 1;
        for (int i = 1; i < m_Points.Count; i++)
        {
            if (i == m_Points.Count - 1 || !regions.IsClear(m_Points[kept - 1], m_Points[i + 1]))
                m_Points[kept++] = m_Points[i];
        }

        m_Points.RemoveRange(kept, m_Points.Count - kept);
    }

    private struct Node
    {
        public int Stamp;
        public int Parent;
        public float Cost;
        public bool IsExpanded;
    }
}
