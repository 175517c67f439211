using System.Runtime.CompilerServices;

namespace Ironvale.Game.Island;

/// <summary>The slab or deck on which a building stands, as it looks from above.</summary>
internal sealed class Plinth
{
    /// <summary>Metres: the top of the highest one, and the width of its cells.</summary>
    private const float HIGHEST = .3f, CELL = .09f;

    private static readonly ConditionalWeakTable<Model, Plinth> s_Known = [];

    private readonly GroundCells m_Cells;

    /// <summary>The colour of each cell, and the metres to the rim: negative outside, in the colour of the nearest cell.</summary>
    private readonly Vector4[] m_Surface;

    private Plinth(Mesh building)
    {
        m_Cells = new GroundCells(building.Bounds, CELL, 2 * CELL);
        m_Surface = new Vector4[m_Cells.Count];
        float[] heights = new float[m_Cells.Count];
        foreach (int[] face in building.Triangles().Chunk(3))
        {
            Vector3 a = building.Vertices[face[0]], b = building.Vertices[face[1]], c = building.Vertices[face[2]];
            Color color = building.Colors[face[0]];
            if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < HIGHEST)
                m_Cells.Cover(a, b, c, (cell, height) => Lay(heights, cell, height, color));
        }

        MeasureDepth();
    }

    /// <summary>May be called on any thread.</summary>
    public static Plinth Of(Model building) => s_Known.GetValue(building, static building => new Plinth(building.Whole));

    /// <param name="place">In the space of the building's model.</param>
    /// <returns>The colour, and the metres to the rim, negative outside.</returns>
    public Vector4 At(Vector2 place)
    {
        var corner = new Vector3(place.X - CELL / 2, 0, place.Y - CELL / 2);
        int first = m_Cells.Find(corner), last = m_Cells.Find(corner + new Vector3(CELL, 0, CELL));
        if (first < 0 || last < 0)
            return new Vector4(0, 0, 0, -1);
        Vector3 share = (corner + new Vector3(CELL / 2, 0, CELL / 2) - m_Cells.MiddleOf(first)) / CELL;
        return Vector4.Lerp(
            Vector4.Lerp(m_Surface[first], m_Surface[first + 1], share.X), Vector4.Lerp(m_Surface[last - 1], m_Surface[last], share.X), share.Z);
    }

    private void Lay(float[] heights, int cell, float height, Color color)
    {
        if (height < heights[cell])
            return;
        heights[cell] = height;
        m_Surface[cell] = new Vector4(color.R, color.G, color.B, 1);
    }

    private void MeasureDepth()
    {
        int[] rim = [.. Enumerable.Range(0, m_Surface.Length).Where(IsRim)];
        Vector4[] laid = [.. m_Surface];
        for (int i = 0; i < laid.Length && rim.Length > 0; i++)
        {
            Vector3 place = m_Cells.MiddleOf(i);
            int nearest = rim.MinBy(cell => Vector3.DistanceSquared(m_Cells.MiddleOf(cell), place));
            float distance = Vector3.Distance(m_Cells.MiddleOf(nearest), place);
            m_Surface[i] = laid[i].W > 0 ? laid[i] with { W = distance + CELL / 2 } : laid[nearest] with { W = CELL / 2 - distance };
        }
    }

    /// <summary>Whether a cell of the slab has a neighbour that is none. The outermost cells are never part of it.</summary>
    private bool IsRim(int cell) => m_Surface[cell].W > 0
        && (m_Surface[cell - 1].W == 0 || m_Surface[cell + 1].W == 0
            || m_Surface[cell - m_Cells.Columns].W == 0 || m_Surface[cell + m_Cells.Columns].W == 0);
}
