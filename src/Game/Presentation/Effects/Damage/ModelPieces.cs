/*
 * Joins vertices into disjoint sets: each points to a parent, and the root at the end is the
 * number of its piece.
 */
namespace Ironvale.Game;

/// <summary>The solids that a model was built from: faces belong together if they share corners.</summary>
internal sealed class ModelPieces
{
    private readonly int[] m_Parents;
    private readonly Dictionary<int, Bounds> m_Bounds = [];

    public ModelPieces(Mesh mesh)
    {
        m_Parents = [.. Enumerable.Range(0, mesh.Vertices.Length)];
        var firsts = new Dictionary<(Vector3 Place, float Joint), int>();
        for (int i = 0; i < m_Parents.Length; i++)
        {
            // Vertices at exactly the same place and joint count as one corner, even if their
            // normals or colours differ.
            if (!firsts.TryAdd((mesh.Vertices[i], mesh.Uv2[i].X), i))
                m_Parents[i] = firsts[(mesh.Vertices[i], mesh.Uv2[i].X)];
        }

        foreach (int[] face in mesh.Triangles().Chunk(3))
        {
            m_Parents[Of(face[1])] = Of(face[0]);
            m_Parents[Of(face[2])] = Of(face[0]);
        }

        // Bounds wait until all faces are joined, since joining changes roots.
        for (int i = 0; i < m_Parents.Length; i++)
            m_Bounds[Of(i)] = m_Bounds.GetValueOrDefault(Of(i), Bounds.Empty).With(mesh.Vertices[i]);
    }

    /// <summary>Returns the number of a vertex's piece.</summary>
    public int Of(int vertex)
    {
        // Halves the path on the way, so later lookups are shorter.
        while (m_Parents[vertex] != vertex)
            vertex = m_Parents[vertex] = m_Parents[m_Parents[vertex]];
        return vertex;
    }

    /// <summary>
    /// Takes only a number that Of returned; any other vertex throws.
    /// </summary>
    public Bounds BoundsOf(int piece) => m_Bounds[piece];
}
