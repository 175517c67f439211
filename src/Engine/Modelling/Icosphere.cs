/*
 * Builds unit spheres from an icosahedron with 12 points and 20 faces, and keeps one for each
 * fineness. Of returns the stored sphere or constructs it; the constructor runs Split on all faces
 * once per step, and Split gets its new points from Middle. Points are only appended, so indices
 * in existing faces stay valid. Fineness 1 gives 80 faces and 42 points.
 */
using System.Collections.Concurrent;

namespace Ironvale.Engine;

/// <summary>A sphere of even triangles; each subdivision splits every triangle into four.</summary>
internal sealed class Icosphere
{
    private static readonly ConcurrentDictionary<int, Icosphere> s_Known = [];

    private readonly List<Vector3> m_Points;
    private readonly Dictionary<(int, int), int> m_Middles = [];

    private Icosphere(int fineness)
    {
        float t = (1 + MathF.Sqrt(5)) / 2;
        m_Points =
        [
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        ];
        m_Points = [.. m_Points.Select(Vector3.Normalize)];
        Faces =
        [
            (0, 11, 5), (0, 5, 1), (0, 1, 7), (0, 7, 10), (0, 10, 11), (1, 5, 9), (5, 11, 4), (11, 10, 2), (10, 7, 6), (7, 1, 8),
            (3, 9, 4), (3, 4, 2), (3, 2, 6), (3, 6, 8), (3, 8, 9), (4, 9, 5), (2, 4, 11), (6, 2, 10), (8, 6, 7), (9, 8, 1),
        ];
        for (int step = 0; step < fineness; step++)
            Faces = [.. Faces.SelectMany(Split)];
    }

    public IReadOnlyList<Vector3> Points => m_Points;

    public (int A, int B, int C)[] Faces { get; }

    public static Icosphere Of(int fineness) => s_Known.GetOrAdd(fineness, f => new Icosphere(f));

    private (int, int, int)[] Split((int A, int B, int C) face)
    {
        int x = Middle(face.A, face.B), y = Middle(face.B, face.C), z = Middle(face.C, face.A);
        // Three triangles at the corners and one in the centre, all wound like the original face.
        return [(face.A, x, z), (face.B, y, x), (face.C, z, y), (x, y, z)];
    }

    /// <summary>
    /// Neighbouring faces run along their shared edge in opposite directions; sorting the indices
    /// lets both find the same point.
    /// </summary>
    private int Middle(int a, int b)
    {
        (int, int) edge = a < b ? (a, b) : (b, a);
        if (!m_Middles.TryGetValue(edge, out int index))
        {
            m_Middles[edge] = index = m_Points.Count;
            // Normalising lifts the midpoint from the flat edge onto the sphere.
            m_Points.Add(Vector3.Normalize(m_Points[a] + m_Points[b]));
        }

        return index;
    }
}
