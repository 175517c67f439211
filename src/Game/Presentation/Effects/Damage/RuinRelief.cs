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

    private readonly GroundCells m_Cells;
    private readonly float[] m_Heights;

    public RuinRelief(Mesh ruin)
    {
        Bounds bounds = ruin.Bounds;
        m_Cells = new GroundCells(bounds, CELL, MARGIN);
        m_Heights = new float[m_Cells.Count];
        Vector3 heap = Bounds.Of(ruin.Vertices.Where(static place => place.Y > STEP)).Size;
        Radius = MathF.Min(heap.X, heap.Z) / 2;
        Reach = (Vector3.Max(Vector3.Abs(bounds.Min), Vector3.Abs(bounds.Max)) with { Y = 0 }).Length() + MARGIN * 2;
        foreach (int[] face in ruin.Triangles().Chunk(3))
            m_Cells.Cover(ruin.Vertices[face[0]], ruin.Vertices[face[1]], ruin.Vertices[face[2]], Raise);
        m_Heights = Change(Support);
        m_Heights = Change(place => Show(place, bounds.Max.Y));
    }

    /// <summary>Metres from the middle to the nearer edges of what lies on its floor.</summary>
    public float Radius { get; }

    /// <summary>Metres from the origin beyond which there is nothing of it, however it is turned.</summary>
    public float Reach { get; }

    /// <param name="place">In the space of the ruin's model.</param>
    public float GetHeight(Vector3 place) => m_Cells.Find(place) is var cell and >= 0 ? m_Heights[cell] : 0;

    private void Raise(int cell, float height)
    {
        if (height < CLIMBED)
            m_Heights[cell] = MathF.Max(m_Heights[cell], height);
    }

    private float[] Change(Func<Vector3, float> getHeight) =>
        [.. Enumerable.Range(0, m_Heights.Length).Select(i => getHeight(m_Cells.MiddleOf(i)))];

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
