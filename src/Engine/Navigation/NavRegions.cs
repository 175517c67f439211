namespace Ironvale.Engine;

/// <summary>Numbers the connected regions of a grid for one area mask, so that an unreachable goal fails without a search.</summary>
internal sealed class NavRegions(NavGrid grid, int mask)
{
    public const int CLOSED = 0;

    /// <summary>To the eight neighbours of a cell.</summary>
    public static readonly (int X, int Z)[] Steps = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    private const int UNNUMBERED = -1;

    private readonly int[] m_Regions = new int[grid.Width * grid.Depth];
    private readonly Stack<int> m_Pending = new(1024);
    private int m_Version = -1;

    public NavGrid Grid => grid;

    public int Width { get; } = grid.Width;

    public int Depth { get; } = grid.Depth;

    public NavDistances Distances => field ??= new NavDistances(this);

    public int this[int cell] => m_Regions[cell];

    /// <summary><see cref="CLOSED"/> outside the grid.</summary>
    public int this[int column, int row] => (uint)column < (uint)Width && (uint)row < (uint)Depth ? m_Regions[row * Width + column] : CLOSED;

    /// <summary>Whether a path may lead from a cell to that neighbour. It never cuts the corner of a closed one.</summary>
    public bool CanStep(int column, int row, int stepX, int stepZ) =>
        this[column + stepX, row + stepZ] != CLOSED && this[column + stepX, row] != CLOSED && this[column, row + stepZ] != CLOSED;

    public void Refresh()
    {
        if (m_Version == grid.Version)
            return;
        m_Version = grid.Version;
        for (int cell = 0; cell < m_Regions.Length; cell++)
            m_Regions[cell] = grid.IsOpen(cell, mask) ? UNNUMBERED : CLOSED;
        int count = 0;
        for (int cell = 0; cell < m_Regions.Length; cell++)
        {
            if (m_Regions[cell] == UNNUMBERED)
                Flood(cell, ++count);
        }
    }

    public Vector2 PlaceOf(int cell) => grid.PlaceOf(cell % Width, cell / Width);

    /// <summary>The open cell nearest to a point, or −1 when none lies within reach.</summary>
    /// <param name="point">x and z.</param>
    /// <param name="reach">Measured to the cell's edge.</param>
    /// <param name="region">Only cells of this region count; null accepts any.</param>
    public int NearestOpenCell(Vector2 point, float reach, int? region = null)
    {
        (int column, int row) = grid.CellAt(point);
        if (this[column, row] != CLOSED)
            return (region ?? this[column, row]) == this[column, row] ? row * Width + column : -1;
        int nearest = -1, cells = (int)MathF.Ceiling(reach / NavGrid.CELL);
        float best = reach + NavGrid.CELL / 2;

        // From the inside out, one square of cells after the other, until the next one can't hold a nearer cell.
        for (int square = 1; square <= cells && (square - .5f) * NavGrid.CELL < best; square++)
        {
            for (int z = row - square; z <= row + square; z++)
            {
                int step = Math.Abs(z - row) == square ? 1 : 2 * square;
                for (int x = column - square; x <= column + square; x += step)
                {
                    float distance = Vector2.Distance(point, grid.PlaceOf(x, z));
                    if (distance < best && this[x, z] != CLOSED && (region ?? this[x, z]) == this[x, z])
                    {
                        nearest = z * Width + x;
                        best = distance;
                    }
                }
            }
        }

        return nearest;
    }

    /// <summary>Whether every cell that the straight line touches is open.</summary>
    public bool IsClear(Vector2 from, Vector2 to)
    {
        (int column, int row) = grid.CellAt(from);
        (int lastColumn, int lastRow) = grid.CellAt(to);
        Vector2 way = to - from;
        int stepX = way.X < 0 ? -1 : 1, stepZ = way.Y < 0 ? -1 : 1;
        Vector2 corner = grid.PlaceOf(column, row) + new Vector2(stepX, stepZ) * (NavGrid.CELL / 2);

        // The share of the line at which it crosses the next cell border on each axis, and the share that one cell takes.
        Vector2 length = Vector2.Max(Vector2.Abs(way), new Vector2(1e-9f));
        Vector2 next = Vector2.Abs(corner - from) / length, perCell = new Vector2(NavGrid.CELL) / length;
        while (this[column, row] != CLOSED)
        {
            if (column == lastColumn && row == lastRow)
                return true;
            if (row == lastRow || (column != lastColumn && next.X < next.Y))
            {
                column += stepX;
                next.X += perCell.X;
            }
            else
            {
                row += stepZ;
                next.Y += perCell.Y;
            }
        }

        return false;
    }

    /// <summary>Paths never cut corners, so four neighbours connect exactly what a search can reach.</summary>
    private void Flood(int first, int region)
    {
        Visit(first, region);
        while (m_Pending.TryPop(out int cell))
        {
            int column = cell % Width;
            if (column > 0)
                Visit(cell - 1, region);
            if (column < Width - 1)
                Visit(cell + 1, region);
            if (cell >= Width)
                Visit(cell - Width, region);
            if (cell + Width < m_Regions.Length)
                Visit(cell + Width, region);
        }
    }

    private void Visit(int cell, int region)
    {
        if (m_Regions[cell] != UNNUMBERED)
            return;
        m_Regions[cell] = region;
        m_Pending.Push(cell);
    }
}
