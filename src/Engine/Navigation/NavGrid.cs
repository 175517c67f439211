namespace Ironvale.Engine;

/// <summary>Which ground lies where, in squares of half a metre, for movers of one width.</summary>
public sealed class NavGrid : Behaviour
{
    public const float CELL = .5f;

    private static readonly List<NavGrid> s_All = [];

    private int[] m_Cells = [];

    /// <summary>The present ones.</summary>
    public static IReadOnlyList<NavGrid> All => s_All;

    /// <summary>Names of the areas it may have.</summary>
    [Authored]
    public string[] Areas { get; set; } = [];

    /// <summary>Metres from the middle of a mover to its side.</summary>
    [Authored]
    public float Radius { get; set; } = .5f;

    /// <summary>The ground it covers: x, z, width, depth.</summary>
    [Authored]
    public Rect Ground { get; set; }

    public int Width => (int)(Ground.Width / CELL);

    public int Depth => (int)(Ground.Height / CELL);

    /// <summary>The areas of a cell as a mask; none outside.</summary>
    public int this[int column, int row] =>
        column >= 0 && row >= 0 && column < Width && row < Depth && m_Cells.Length > 0 ? m_Cells[row * Width + column] : 0;

    /// <summary>Where the middle of a cell lies.</summary>
    public Vector2 PlaceOf(int column, int row) => new(Ground.X + (column + .5f) * CELL, Ground.Y + (row + .5f) * CELL);

    public (int Column, int Row) CellAt(Vector2 place) =>
        ((int)MathF.Floor((place.X - Ground.X) / CELL), (int)MathF.Floor((place.Y - Ground.Y) / CELL));

    /// <summary>Takes the areas of all cells, row by row from the south.</summary>
    public void Fill(int[] cells) => m_Cells = cells;

    protected internal override void WhenCreated() => NavAreas.Define(Areas);

    protected internal override void WhenEnabled() => s_All.Add(this);

    protected internal override void WhenDisabled() => s_All.Remove(this);
}
