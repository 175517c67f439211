namespace Ironvale.Engine;

/// <summary>Measures the ways from one cell to many others in a single search, which goes on only as far as it has to.</summary>
internal sealed class NavDistances(NavRegions regions)
{
    /// <summary>The costs of a step, in half cells.</summary>
    private const int STRAIGHT = 2, DIAGONAL = 3;

    private readonly int[] m_Distances = new int[regions.Width * regions.Depth];

    /// <summary>The cells to go on from, by their distance modulo the number of lists, which is greater than any step.</summary>
    private readonly List<int>[] m_Pending = [[], [], [], []];

    private (int Cell, int Version) m_Start = (-1, 0);

    /// <summary>All distances up to this one are known.</summary>
    private int m_Searched;

    /// <summary>Metres from cell to cell, up to 12% more than along a path.</summary>
    /// <param name="first">An open cell. What is known about the ways from it is kept until another one is asked for or the grid changes.</param>
    /// <param name="last">An open cell of the same region.</param>
    public float Measure(int first, int last)
    {
        if (m_Start != (first, regions.Grid.Version))
            Start(first);
        for (; m_Distances[last] > m_Searched; m_Searched++)
        {
            List<int> cells = m_Pending[m_Searched % m_Pending.Length];
            foreach (int cell in cells)
            {
                if (m_Distances[cell] == m_Searched)
                    Expand(cell, m_Searched);
            }

            cells.Clear();
        }

        return m_Distances[last] * NavGrid.CELL / STRAIGHT;
    }

    private void Start(int first)
    {
        m_Start = (first, regions.Grid.Version);
        m_Searched = 0;
        Array.Fill(m_Distances, int.MaxValue);
        foreach (List<int> cells in m_Pending)
            cells.Clear();
        Reach(first, 0);
    }

    private void Expand(int cell, int distance)
    {
        (int row, int column) = Math.DivRem(cell, regions.Width);
        foreach ((int stepX, int stepZ) in NavRegions.Steps)
        {
            if (regions.CanStep(column, row, stepX, stepZ))
                Reach(cell + (stepZ * regions.Width) + stepX, distance + (stepX != 0 && stepZ != 0 ? DIAGONAL : STRAIGHT));
        }
    }

    private void Reach(int cell, int distance)
    {
        if (distance >= m_Distances[cell])
            return;
        m_Distances[cell] = distance;
        m_Pending[distance % m_Pending.Length].Add(cell);
    }
}
