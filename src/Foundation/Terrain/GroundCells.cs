namespace Ironvale.Game;

/// <summary>Square cells on the ground below a model.</summary>
internal sealed class GroundCells
{
    private readonly Vector3 m_Corner;
    private readonly float m_Cell;

    /// <param name="bounds">Of the model.</param>
    /// <param name="cell">Metres to a side.</param>
    /// <param name="margin">Metres around the model.</param>
    public GroundCells(Bounds bounds, float cell, float margin)
    {
        m_Cell = cell;
        m_Corner = bounds.Min - new Vector3(margin, 0, margin);
        Columns = (int)((bounds.Size.X + 2 * margin) / cell) + 1;
        Rows = (int)((bounds.Size.Z + 2 * margin) / cell) + 1;
    }

    public int Columns { get; }

    public int Rows { get; }

    public int Count => Columns * Rows;

    /// <summary>Returns -1 beyond all cells.</summary>
    public int Find(Vector3 place)
    {
        (int column, int row) = PlaceOf(place);
        return column >= 0 && column < Columns && row >= 0 && row < Rows ? row * Columns + column : -1;
    }

    public Vector3 MiddleOf(int cell) => m_Corner with { Y = 0 } + new Vector3(cell % Columns + .5f, 0, cell / Columns + .5f) * m_Cell;

    /// <summary>Passes on each cell whose middle is below or above a face, which has to lie within the model, with the face's height there.</summary>
    public void Cover(Vector3 a, Vector3 b, Vector3 c, Action<int, float> take)
    {
        Vector3 normal = Vector3.Cross(b - a, c - a);
        if (MathF.Abs(normal.Y) < 1e-5f)
            return;
        (int left, int bottom) = PlaceOf(Vector3.Min(a, Vector3.Min(b, c)));
        (int right, int top) = PlaceOf(Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = bottom; row <= top; row++)
        {
            for (int column = left; column <= right; column++)
            {
                int cell = row * Columns + column;
                Vector3 place = MiddleOf(cell);
                float Side(Vector3 from, Vector3 to) => Vector3.Cross(to - from, place - from).Y * MathF.Sign(normal.Y);
                if (Side(a, b) >= 0 && Side(b, c) >= 0 && Side(c, a) >= 0)
                    take(cell, a.Y - (normal.X * (place.X - a.X) + normal.Z * (place.Z - a.Z)) / normal.Y);
            }
        }
    }

    private (int Column, int Row) PlaceOf(Vector3 place) =>
        ((int)MathF.Floor((place.X - m_Corner.X) / m_Cell), (int)MathF.Floor((place.Z - m_Corner.Z) / m_Cell));
}
