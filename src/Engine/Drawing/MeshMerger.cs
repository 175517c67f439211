/*
 * Collects transformed copies of meshes in shared lists, from which Make builds one mesh with a
 * single sub-mesh. The lists are not cleared by Make, so later additions join what is already
 * there.
 */
namespace Ironvale.Engine;

/// <summary>Puts many meshes into one, each at its own place.</summary>
public sealed class MeshMerger
{
    private readonly List<Vector3> m_Vertices = [], m_Normals = [];
    private readonly List<Color> m_Colors = [];
    private readonly List<Vector2> m_Uv = [];
    private readonly List<int> m_Triangles = [];

    public bool IsEmpty => m_Triangles.Count == 0;

    /// <summary>
    /// The mesh needs a normal for each vertex, but colours and UVs may be shorter.
    /// </summary>
    public void Add(Mesh mesh, Matrix4x4 place)
    {
        int first = m_Vertices.Count;
        for (int i = 0; i < mesh.Vertices.Length; i++)
        {
            m_Vertices.Add(Vector3.Transform(mesh.Vertices[i], place));
            m_Normals.Add(Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)));
            m_Colors.Add(i < mesh.Colors.Length ? mesh.Colors[i] : Color.White);
            m_Uv.Add(i < mesh.Uv.Length ? mesh.Uv[i] : Vector2.Zero);
        }

        for (int part = 0; part < mesh.SubMeshes; part++)
        {
            // Indices are shifted past the vertices already present: after a mesh of 4 vertices,
            // corner 2 becomes 6.
            foreach (int corner in mesh.Triangles(part))
                m_Triangles.Add(first + corner);
        }
    }

    public Mesh Make(string name)
    {
        var mesh = new Mesh { Name = name, Vertices = [.. m_Vertices], Normals = [.. m_Normals], Colors = [.. m_Colors], Uv = [.. m_Uv] };
        mesh.SetTriangles([.. m_Triangles]);
        // Must follow the vertices, as it computes the bounds from them.
        mesh.Upload();
        return mesh;
    }
}
