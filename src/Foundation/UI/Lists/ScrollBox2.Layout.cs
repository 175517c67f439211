/*
 * Walks the records in order, clears the position of those the filter rejects, and gives the
 * others an upper left corner with y growing downwards. The running cursor or the grid arithmetic
 * then yields the content size. Visibility tests and scrolling read both results, so this must run
 * again after the order changes.
 */
namespace Ironvale.Game;

/// <summary>The positions of the entries and the size of the content.</summary>
public sealed partial class ScrollBox2
{
    private void CalculatePositionsAndContentSize()
    {
        Vector2 start = new(Padding.X, Padding.W), end = new(Padding.Z, Padding.Y), cursor = start;
        int shown = 0;
        foreach (DataSourceInternal entry in m_Data)
        {
            if (m_FilterFunction?.Invoke(entry.ExternalData) == false)
            {
                entry.Position = null;
                continue;
            }

            entry.Size = entry.SizeOverride?.Size ?? ContentSize;
            // Grid cells use the default size, so a size override can't shift its neighbours. With
            // 2 columns, the fourth shown entry (shown = 3) lands in column 1, row 1.
            entry.Position = Layout == LayoutType.Grid ? start + (ContentSize + Spacing) * new Vector2(shown % Columns, shown / Columns) : cursor;
            if (Layout == LayoutType.Vertical)
                cursor.Y += entry.Size.Y + Spacing.Y;
            else if (Layout == LayoutType.Horizontal)
                cursor.X += entry.Size.X + Spacing.X;
            shown++;
        }

        m_ContentBoxSize = Layout == LayoutType.Grid ? start + end + GridSize(shown) : cursor + end;
        if (StartsAtBottom)
            RestOnBottom();
        m_ContentBox.SizeDelta = m_ContentBoxSize;
    }

    private void RestOnBottom()
    {
        var gap = new Vector2(0, MathF.Max(m_RectTransform.Size.Y - m_ContentBoxSize.Y, 0));
        // A filtered entry's null position stays null when the gap is added.
        foreach (DataSourceInternal entry in m_Data)
            entry.Position += gap;
        m_ContentBoxSize += gap;
    }

    private Vector2 GridSize(int shown)
    {
        // The row count rounds up: 5 entries in 2 columns need 3 rows. Without entries the cells
        // are zero, and Max keeps the spacing from turning negative.
        var cells = new Vector2(Math.Min(shown, Columns), (shown + Columns - 1) / Columns);
        return ContentSize * cells + Spacing * Vector2.Max(cells - Vector2.One, Vector2.Zero);
    }
}
