namespace Ironvale.Engine;

/// <summary>A grid of half-metre cells that records the navigation areas for agents of one width.</summary>
public sealed class NavGrid : Behaviour
{
    public const float CELL = .5f;

    private readonly Dictionary<int, NavRegions> m_Regions = [];
    private int[] m_Cells = [];

    /// <summary>The number of obstacles on each cell, so that removing one leaves the others in place.</summary>
    private short[] m_Carved = [];
    private int m_AirMask;

    /// <summary>The names of its areas.</summary>
    [Authored]
    public string[] Areas { get; set; } = [];

    /// <summary>The agents' radius in metres.</summary>
    [Authored]
    public float Radius { get; set; } = .5f;

    /// <summary>The ground it covers: x, z, width, depth.</summary>
    [Authored]
    public Rect Ground { get; set; }

    public int Width => (int)(Ground.Width / CELL);

    public int Depth => (int)(Ground.Height / CELL);

    /// <summary>All areas of this grid.</summary>
    internal int AreaMask { get; private set; }

    /// <summary>Changes whenever a cell opens or closes.</summary>
    internal int Version { get; private set; }

    /// <summary>The areas of a cell after carving; 0 outside the grid.</summary>
    public int this[int column, int row] =>
        column >= 0 && row >= 0 && column < Width && row < Depth && m_Cells.Length > 0 ? AreasOf(row * Width + column) : 0;

    /// <summary>The centre of a cell.</summary>
    public Vector2 PlaceOf(int column, int row) => new(Ground.X + (column + .5f) * CELL, Ground.Y + (row + .5f) * CELL);

    public (int Column, int Row) CellAt(Vector2 place) =>
        ((int)MathF.Floor((place.X - Ground.X) / CELL), (int)MathF.Floor((place.Y - Ground.Y) / CELL));

    /// <summary>Sets the areas of all cells, row by row from the south.</summary>
    public void Fill(int[] cells)
    {
        NavAreas.Define(Areas);
        AreaMask = Areas.Aggregate(NavAreas.BELOW_OBSTACLES, static (mask, area) => mask | NavAreas.Mask(area));
        m_AirMask = AreaMask & NavAreas.Mask(NavAreas.AIR);
        m_Cells = cells;
        m_Carved = new short[cells.Length];
        Version++;
        Navigation.CarveAll(this);
    }

    internal bool IsOpen(int cell, int mask)
    {
        bool isBelow = (mask & NavAreas.BELOW_OBSTACLES) != 0;
        return ((isBelow ? m_Cells[cell] : AreasOf(cell)) & mask) != 0;
    }

    internal NavRegions RegionsOf(int mask)
    {
        if (!m_Regions.TryGetValue(mask, out NavRegions? regions))
            m_Regions[mask] = regions = new NavRegions(this, mask);
        regions.Refresh();
        return regions;
    }

    /// <param name="box">Grown by the grid's radius.</param>
    /// <param name="change">1 adds the obstacle, −1 removes it.</param>
    internal void Carve(NavBox box, short change)
    {
        if (m_Carved.Length == 0)
            return;
        var reach = new Vector2(box.HalfSize.Length() + Radius);
        (int left, int bottom) = CellAt(box.Center - reach);
        (int right, int top) = CellAt(box.Center + reach);
        for (int row = Math.Max(bottom, 0); row <= Math.Min(top, Depth - 1); row++)
        {
            for (int column = Math.Max(left, 0); column <= Math.Min(right, Width - 1); column++)
            {
                if (box.DistanceTo(PlaceOf(column, row)) <= Radius)
                    m_Carved[row * Width + column] += change;
            }
        }

        Version++;
    }

    protected internal override void WhenCreated() => NavAreas.Define(Areas);

    protected internal override void WhenEnabled()
    {
        Array.Clear(m_Carved);
        Navigation.CarveAll(this);
        Navigation.Grids.Add(this);
    }

    protected internal override void WhenDisabled() => Navigation.Grids.Remove(this);

    private int AreasOf(int cell) => m_Carved[cell] > 0 ? m_Cells[cell] & m_AirMask : m_Cells[cell];
}
