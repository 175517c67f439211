namespace Ironvale.Engine;

/// <summary>
/// Divides a finished frame into the tiles with figures, around which Engine/Contours draws a line, and all others, for which the cheaper
/// Engine/Edges is enough.
/// </summary>
internal sealed class FrameTiles
{
    private const int SIZE = 16;

    /// <summary>How far around the parts of a figure its contour may reach, as a fraction of the frame's height. The wind bends some parts.</summary>
    private const float REACH = 1 / 144f;

    private readonly List<(Vector2 Min, Vector2 Max)> m_Frames = [];
    private int m_Columns, m_Rows;
    private bool[] m_HasFigure = [], m_IsDrawn = [];

    /// <param name="frame">The finished frame, as large as the window.</param>
    /// <param name="view">What it shows.</param>
    /// <param name="figures">Those that it shows.</param>
    public void Find(RenderTexture frame, in View view, List<Renderer> figures)
    {
        (m_Columns, m_Rows) = ((frame.Width + SIZE - 1) / SIZE, (frame.Height + SIZE - 1) / SIZE);
        if (m_HasFigure.Length != m_Columns * m_Rows)
            (m_HasFigure, m_IsDrawn) = (new bool[m_Columns * m_Rows], new bool[m_Columns * m_Rows]);
        Array.Clear(m_HasFigure);
        Array.Clear(m_IsDrawn);
        var size = new Vector2(frame.Width, frame.Height);
        var reach = new Vector2(REACH * frame.Height);
        m_Frames.Clear();
        foreach (Renderer figure in figures)
            figure.AddFrames(view, m_Frames);
        foreach ((Vector2 min, Vector2 max) in m_Frames)
        {
            if (max.X < -1 || max.Y < -1 || min.X > 1 || min.Y > 1)
                continue;
            (int left, int bottom) = ToTile((min + Vector2.One) / 2 * size - reach);
            (int right, int top) = ToTile((max + Vector2.One) / 2 * size + reach);
            for (int row = bottom; row <= top; row++)
                m_HasFigure.AsSpan(row * m_Columns + left, right - left + 1).Fill(true);
        }
    }

    /// <summary>Copies the tiles with or without figures to the window.</summary>
    public void Draw(RenderTexture frame, Material material, bool withFigures)
    {
        var size = new Vector2(frame.Width, frame.Height);
        for (int tile = 0; tile < m_HasFigure.Length; tile++)
        {
            if (m_IsDrawn[tile] || m_HasFigure[tile] != withFigures)
                continue;
            (int column, int row) = (tile % m_Columns, tile / m_Columns);
            (int columns, int rows) = Extend(column, row);
            Vector2 from = new Vector2(column, row) * SIZE, to = Vector2.Min(from + new Vector2(columns, rows) * SIZE, size), share = from / size;
            Batch.Add(new Rect(from.X, from.Y, to.X - from.X, to.Y - from.Y),
                new Rect(share.X, share.Y, to.X / size.X - share.X, to.Y / size.Y - share.Y), Color.White, frame, material);
        }
    }

    /// <summary>Returns the size of a rectangle of tiles of the same kind, and marks them as drawn.</summary>
    private (int Columns, int Rows) Extend(int column, int row)
    {
        int columns = 1, rows = 1;
        while (column + columns < m_Columns && AreAlike(column, row, column + columns, row, 1))
            columns++;
        while (row + rows < m_Rows && AreAlike(column, row, column, row + rows, columns))
            rows++;
        for (int i = 0; i < rows; i++)
            m_IsDrawn.AsSpan((row + i) * m_Columns + column, columns).Fill(true);
        return (columns, rows);
    }

    /// <summary>Whether some tiles in a row are of the same kind as another one, and not drawn yet.</summary>
    private bool AreAlike(int column, int row, int otherColumn, int otherRow, int count)
    {
        int from = otherRow * m_Columns + otherColumn;
        return !m_HasFigure.AsSpan(from, count).Contains(!m_HasFigure[row * m_Columns + column]) && !m_IsDrawn.AsSpan(from, count).Contains(true);
    }

    private (int Column, int Row) ToTile(Vector2 pixel) =>
        ((int)Math.Clamp(pixel.X / SIZE, 0, m_Columns - 1), (int)Math.Clamp(pixel.Y / SIZE, 0, m_Rows - 1));
}
