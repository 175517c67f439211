namespace Ironvale.Game;

/// <summary>Makes the pavement look hand-laid: no single-cell holes, no square corners.</summary>
public sealed partial class Paving
{
    /// <summary>Neighbouring vertices are about one metre apart.</summary>
    private const float NEIGHBOUR = 1.2f, ASIDE = 0.1f;

    private List<int> m_Triangles = [];

    /// <summary>Vertices by cell, for fast neighbour look-ups.</summary>
    private ILookup<(int, int), int>? m_Cells;

    /// <summary>Promotes vertices at or below a layer that lie between two of a higher layer.</summary>
    public void FillGaps(int layer)
    {
        for (int i = 0; i < m_VertexLayers.Length; i++)
        {
            if (m_VertexLayers[i] > layer || !IsGap(i, layer))
                continue;
            m_VertexLayers[i] = layer + 1;
            if (layer == DIRT)
                m_PlaneMesh!.Colors[i] = Color.White;
            else
                m_PlaneMesh!.Colors[i] = m_PlaneMesh.Colors[i] with { B = 1 };
        }
    }

    /// <summary>True if there is a higher layer on both sides, west and east or south and north.</summary>
    public bool IsGap(int vertex, int layer)
    {
        Vector3 place = m_PlaneMesh!.Vertices[vertex];
        bool west = false, east = false, south = false, north = false;
        foreach (int other in GetNeighbours(place))
        {
            if (m_VertexLayers[other] <= layer)
                continue;
            Vector3 way = m_PlaneMesh.Vertices[other] - place;
            bool isInRow = MathF.Abs(way.Z) < ASIDE, isInColumn = MathF.Abs(way.X) < ASIDE;
            west |= isInRow && way.X is > -NEIGHBOUR and < 0;
            east |= isInRow && way.X is > 0 and < NEIGHBOUR;
            south |= isInColumn && way.Z is > -NEIGHBOUR and < 0;
            north |= isInColumn && way.Z is > 0 and < NEIGHBOUR;
        }

        return (west && east) || (south && north);
    }

    /// <summary>Flips the diagonal of the cell around a point.</summary>
    public void FlipCorner(Vector3 point) => FlipTriangles(FindNearestVerticesToPoint(point));

    /// <summary>Returns the nearest vertex to the north-east, south-east, south-west and north-west; -1 where there is none.</summary>
    public List<int> FindNearestVerticesToPoint(Vector3 point)
    {
        Span<float> distances = [float.MaxValue, float.MaxValue, float.MaxValue, float.MaxValue];
        List<int> nearest = [-1, -1, -1, -1];
        Vector3[] vertices = m_PlaneMesh!.Vertices;
        for (int i = 0; i < vertices.Length; i++)
        {
            float x = vertices[i].X - point.X, z = vertices[i].Z - point.Z;
            int quadrant = (x, z) switch
            {
                ( > 0, > 0) => 0,
                ( > 0, < 0) => 1,
                ( < 0, < 0) => 2,
                ( < 0, > 0) => 3,
                _ => -1,
            };
            if (quadrant >= 0 && MathF.Abs(x) + MathF.Abs(z) is var distance && distance < distances[quadrant])
            {
                nearest[quadrant] = i;
                distances[quadrant] = distance;
            }
        }

        return nearest;
    }

    /// <summary>Flips the diagonal between the first two triangles whose corners are all among these vertices.</summary>
    public void FlipTriangles(List<int> vertices)
    {
        int first = -1;
        for (int i = 0; i < m_Triangles.Count; i += 3)
        {
            if (!vertices.Contains(m_Triangles[i]) || !vertices.Contains(m_Triangles[i + 1]) || !vertices.Contains(m_Triangles[i + 2]))
                continue;
            if (first >= 0)
            {
                SwapVertices(first, i);
                return;
            }

            first = i;
        }
    }

    /// <summary>Flips the shared edge of two triangles, preserving their winding.</summary>
    /// <param name="one">Start index of the first triangle.</param>
    /// <param name="other">Start index of the second triangle.</param>
    public void SwapVertices(int one, int other)
    {
        int cornerOfOne = FindOwnCorner(one, other), cornerOfOther = FindOwnCorner(other, one);
        if (cornerOfOne < 0 || cornerOfOther < 0)
        {
            Log.Error("Failed to find unique corners for both triangles.");
            return;
        }

        int ownOfOne = m_Triangles[one + cornerOfOne], ownOfOther = m_Triangles[other + cornerOfOther];
        m_Triangles[one + ((cornerOfOne + 1) % 3)] = ownOfOther;
        m_Triangles[other + ((cornerOfOther + 1) % 3)] = ownOfOne;
    }

    private static (int, int) CellOf(Vector3 place) => ((int)MathF.Floor(place.X / NEIGHBOUR), (int)MathF.Floor(place.Z / NEIGHBOUR));

    /// <summary>Returns the corner that is not shared with the other triangle.</summary>
    private int FindOwnCorner(int triangle, int other) =>
        m_Triangles.GetRange(triangle, 3).FindLastIndex(corner => !m_Triangles.GetRange(other, 3).Contains(corner));

    private IEnumerable<int> GetNeighbours(Vector3 place)
    {
        Vector3[] vertices = m_PlaneMesh!.Vertices;
        m_Cells ??= Enumerable.Range(0, vertices.Length).ToLookup(i => CellOf(vertices[i]));
        (int x, int z) = CellOf(place);
        for (int i = 0; i < 9; i++)
        {
            foreach (int vertex in m_Cells[(x + (i % 3) - 1, z + (i / 3) - 1)])
                yield return vertex;
        }
    }
}
