/*
 * Reports the grid's size to the parent layout and places the children in cells counted row by row
 * from the top left. Both jobs share the same column and row counts. Without a fixed column count
 * these depend on the current width, so the horizontal size must be settled before the vertical
 * one is asked for or arranged.
 */
namespace Ironvale.Engine;

/// <summary>Lays out equally sized children in rows. An incomplete last row is aligned like the whole.</summary>
public sealed class Grid : LayoutGroup
{
    private Vector2 m_Cell = new(100);
    private int m_Columns;
    private bool m_Spread;
    private bool m_HasLead;

    [Authored]
    public Vector2 Cell
    {
        get => m_Cell;
        set => Change(ref m_Cell, value);
    }

    [Authored]
    public Vector2 Spacing
    {
        get => Gap;
        set => Gap = value;
    }

    /// <summary>0 uses as many as fit.</summary>
    [Authored]
    public int Columns
    {
        get => m_Columns;
        set => Change(ref m_Columns, value);
    }

    /// <summary>Widens the gaps between the columns so that full rows reach both edges.</summary>
    [Authored]
    public bool Spread
    {
        get => m_Spread;
        set => Change(ref m_Spread, value);
    }

    /// <summary>Gives the first child the whole first row.</summary>
    [Authored]
    public bool HasLead
    {
        get => m_HasLead;
        set => Change(ref m_HasLead, value);
    }

    public override float Minimum(Axis axis) => axis == Axis.Vertical ? Preferred(axis) : Edges(axis) + m_Cell.X;

    public override float Preferred(Axis axis)
    {
        int count = Members().Count;
        // Span would return a negative gap for zero cells.
        if (count == 0)
            return Edges(axis);
        if (axis == Axis.Horizontal)
            return Edges(axis) + Span(m_Columns > 0 ? Math.Min(m_Columns, count) : count, m_Cell.X, Spacing.X);
        int columns = CountColumns();
        return Edges(axis) + Span(CountRows(count, columns), m_Cell.Y, Spacing.Y);
    }

    private static float Span(int count, float size, float gap) => count * size + (count - 1) * gap;

    /// <summary>
    /// FindCell of the member count is the number of cells used, rounded up here to full rows.
    /// Seven children in 3 columns need 3 rows; with a lead they use 9 cells, also 3 rows.
    /// </summary>
    private int CountRows(int members, int columns) => (FindCell(members, columns) + columns - 1) / columns;

    /// <summary>The lead fills all cells of the first row.</summary>
    private int FindCell(int member, int columns) => m_HasLead && member > 0 ? member + columns - 1 : member;

    private int CountColumns()
    {
        // One extra gap is added because n cells have only n - 1 gaps: width 320 with cells of 100
        // and gaps of 10 gives 330 / 110, so 3 columns. The .01 absorbs rounding errors.
        float room = Rect.Size.X - Edges(Axis.Horizontal) + Spacing.X;
        return m_Columns > 0 ? m_Columns : Math.Max(1, Maths.Cut((room + .01f) / MathF.Max(m_Cell.X + Spacing.X, 1)));
    }

    private float SpreadGap()
    {
        // Counts the columns of a full row, even if there are fewer children, so a short row keeps
        // the same gaps.
        int gaps = CountColumns() - 1;
        float room = Rect.Size.X - Edges(Axis.Horizontal) - ((gaps + 1) * m_Cell.X);
        return m_Spread && gaps > 0 ? MathF.Max(room / gaps, Spacing.X) : Spacing.X;
    }

    internal override void Arrange(Axis axis)
    {
        List<RectTransform> members = Members();
        // Without a lead, unused columns are dropped so that a single short row is aligned as a
        // block. At least one column remains, as CountRows divides by it.
        int columns = m_HasLead ? CountColumns() : Math.Min(CountColumns(), Math.Max(members.Count, 1)), rows = CountRows(members.Count, columns);
        bool isSideways = axis == Axis.Horizontal;
        float size = isSideways ? m_Cell.X : m_Cell.Y, gap = isSideways ? SpreadGap() : Spacing.Y;
        float rest = LayoutSize.Along(Rect.Size, axis) - Edges(axis) - Span(isSideways ? columns : rows, size, gap);
        // Content that is too large starts at the left or top edge. The vertical share is reversed
        // because Place measures from the top.
        float start = MathF.Max(rest, 0) * (isSideways ? Align.Share(axis) : 1 - Align.Share(axis));
        // Seven children in 3 columns leave 2 cells empty; centred, with cells of 100 and gaps of
        // 10, the last row moves by 110.
        int missing = (rows * columns) - FindCell(members.Count, columns);
        float indent = isSideways ? missing * (size + gap) * Align.Share(axis) : 0;
        for (int i = 0; i < members.Count; i++)
        {
            int cell = FindCell(i, columns);
            bool isLastRow = cell / columns == rows - 1, isWide = m_HasLead && isSideways && i == 0;
            float at = start + ((isSideways ? cell % columns : cell / columns) * (size + gap)) + (isLastRow && !isWide ? indent : 0);
            Place(members[i], axis, at, isWide ? Span(columns, size, gap) : size);
        }
    }
}
