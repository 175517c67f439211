namespace Ironvale.Engine;

/// <summary>A grid of half-metre cells that records the navigation areas for agents of one width.</summary>
public sealed class NavGrid : Behaviour
{
    public const float CELL = .5f;

    private static readonly List<NavGrid> s_All = [];

    private int[] m_Cells = [];

    /// <summary>All active grids.</summary>
    public static IReadOnlyList<NavGrid> All => s_All;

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

    /// <summary>The area mask of a cell; 0 outside the grid.</summary>
    public int this[int column, int row] =>
        column >= 0 && row >= 0 && column < Width && row < Depth && m_Cells.Length > 0 ? m_Cells[row * Width + column] : 0;

    /// <summary>Returns the centre of a cell.</summary>
    public Vector2 PlaceOf(int column, int row) => new(Ground.X + (column + .5f) * CELL, Ground.Y + (row + .5f) * CELL);

    public (int Column, int Row) CellAt(Vector2 place) =>
        ((int)MathF.Floor((place.X - Ground.X) / CELL), (int)MathF.Floor((place.Y - Ground.Y) / CELL));

    /// <summary>Sets the area masks of all cells, row by row from the south.</summary>
    public void Fill(int[] cells) => m_Cells = cells;

    protected internal override void WhenCreated() => NavAreas.Define(Areas);

    protected internal override void WhenEnabled() => s_All.Add(this);

    protected internal override void WhenDisabled() => s_All.Remove(this);
}
