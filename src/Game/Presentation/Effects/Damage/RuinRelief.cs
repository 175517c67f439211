using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>The heights at which figures stand on a ruin, so that nothing in front of them hides their feet.</summary>
internal sealed class RuinRelief
{
    /// <summary>Metres: the size of a cell, and the way around the ruin on which it can hide feet.</summary>
    private const float CELL = .2f, MARGIN = 1;

    /// <summary>How many cells to each side carry a figure, and the fraction of them below its feet: it doesn't balance on beams and broken walls.</summary>
    private const int REACH = 3;
    private const float SUPPORT = .8f;

    /// <summary>Metres. Figures walk through what is higher than the one, and don't notice what is lower than the other.</summary>
    private const float CLIMBED = 1.5f, STEP = .15f;

    private static readonly Vector3 s_Step = Vector3.Normalize(GameView.TowardsCamera with { Y = 0 }) * CELL;
    private static readonly float s_Drop = CELL * Sin(GameView.PITCH) / Cos(GameView.PITCH);

    private readonly Vector3 m_Corner;
    private readonly int m_Columns, m_Rows;
    private readonly float[] m_Heights;

    public RuinRelief(Mesh ruin)
    {
        Bounds bounds = ruin.Bounds;
        m_Corner = bounds.Min - V(MARGIN, 0, MARGIN);
        m_Columns = (int)((bounds.Size.X + 2 * MARGIN) / CELL) + 1;
        m_Rows = (int)((bounds.Size.Z + 2 * MARGIN) / CELL) + 1;
        m_Heights = new float[m_Columns * m_Rows];
        Vector3 heap = Bounds.Of(ruin.Vertices.Where(static place => place.Y > STEP)).Size;
        Radius = MathF.Min(heap.X, heap.Z) / 2;
        Reach = (Vector3.Max(Vector3.Abs(bounds.Min), Vector3.Abs(bounds.Max)) with { Y = 0 }).Length() + MARGIN * 2;
        foreach (int[] face in ruin.Triangles().Chunk(3))
            Raise(ruin.Vertices[face[0]], ruin.Vertices[face[1]], ruin.Vertices[face[2]]);
        m_Heights = Change(Support);
        m_Heights = Change(place => Show(place, bounds.Max.Y));
    }

    /// <summary>Metres from the middle to the nearer edges of what lies on its floor.</summary>
    public float Radius { get; }

    /// <summary>Metres from the origin beyond which there is nothing of it, however it is turned.</summary>
    public float Reach { get; }

    /// <param name="place">In the space of the ruin's model.</param>
    public float GetHeight(Vector3 place)
    {
        (int column, int row) = CellOf(place);
        return column >= 0 && column < m_Columns && row >= 0 && row < m_Rows ? m_Heights[row * m_Columns + column] : 0;
    }

    private (int Column, int Row) CellOf(Vector3 place) =>
        ((int)MathF.Floor((place.X - m_Corner.X) / CELL), (int)MathF.Floor((place.Z - m_Corner.Z) / CELL));

    private Vector3 MiddleOf(int column, int row) => m_Corner + V(column + .5f, 0, row + .5f) * CELL;

    /// <summary>Raises the cells below a face to it.</summary>
    private void Raise(Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 normal = Vector3.Cross(b - a, c - a);
        if (MathF.Abs(normal.Y) < 1e-5f)
            return;
        (int left, int bottom) = CellOf(Vector3.Min(a, Vector3.Min(b, c)));
        (int right, int top) = CellOf(Vector3.Max(a, Vector3.Max(b, c)));
        for (int row = bottom; row <= top; row++)
        {
            for (int column = left; column <= right; column++)
            {
                Vector3 place = MiddleOf(column, row);
                float Side(Vector3 from, Vector3 to) => Vector3.Cross(to - from, place - from).Y * MathF.Sign(normal.Y);
                if (Side(a, b) < 0 || Side(b, c) < 0 || Side(c, a) < 0)
                    continue;
                float height = a.Y - (normal.X * (place.X - a.X) + normal.Z * (place.Z - a.Z)) / normal.Y;
                if (height < CLIMBED)
                    m_Heights[row * m_Columns + column] = MathF.Max(m_Heights[row * m_Columns + column], height);
            }
        }
    }

    private float[] Change(Func<Vector3, float> getHeight) =>
        [.. Enumerable.Range(0, m_Heights.Length).Select(i => getHeight(MiddleOf(i % m_Columns, i / m_Columns)))];

    private float Support(Vector3 place)
    {
        const int WIDTH = 2 * REACH + 1;
        Span<float> around = stackalloc float[WIDTH * WIDTH];
        for (int i = 0; i < around.Length; i++)
            around[i] = GetHeight(place + V(i % WIDTH - REACH, 0, i / WIDTH - REACH) * CELL);
        around.Sort();
        return around[(int)(around.Length * SUPPORT)];
    }

    /// <summary>Returns the lowest height at a place that the camera sees.</summary>
    private float Show(Vector3 place, float highest)
    {
        float height = GetHeight(place);
        for (int i = 1; highest - i * s_Drop > height; i++)
            height = MathF.Max(height, GetHeight(place + s_Step * i) - i * s_Drop);
        return height;
    }
}
