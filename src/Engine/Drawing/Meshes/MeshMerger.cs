namespace Ironvale.Engine;

/// <summary>Combines many transformed meshes into one.</summary>
public sealed class MeshMerger
{
    private static readonly Vector4 s_WholeLightmap = new(1, 1, 0, 0);

    private readonly List<Vector3> m_Vertices = [], m_Normals = [];
    private readonly List<Color> m_Colors = [];
    private readonly List<Vector2> m_Uv = [], m_Uv2 = [];
    private readonly List<int> m_Triangles = [];

    public bool IsEmpty => m_Triangles.Count == 0;

    /// <summary>Whether adding the mesh stays within the vertex limit.</summary>
    public bool Fits(Mesh mesh) => IsEmpty || m_Vertices.Count + mesh.Vertices.Length <= Mesh.MAX_VERTICES;

    public void Add(Mesh mesh, Matrix4x4 place)
    {
        for (int part = 0; part < mesh.SubMeshes; part++)
            Add(mesh, part, place, s_WholeLightmap);
    }

    /// <summary>Adds one sub-mesh, with only the vertices it uses.</summary>
    /// <param name="lightmap">Scale and offset of its region in the lightmap.</param>
    public void Add(Mesh mesh, int part, Matrix4x4 place, Vector4 lightmap)
    {
        var known = new int[mesh.Vertices.Length];
        foreach (int corner in mesh.Triangles(part))
        {
            if (known[corner] == 0)
            {
                AddVertex(mesh, corner, place, lightmap);
                known[corner] = m_Vertices.Count;
            }

            m_Triangles.Add(known[corner] - 1);
        }
    }

    public Mesh Make(string name)
    {
        var mesh = new Mesh { Name = name, Vertices = [.. m_Vertices], Normals = [.. m_Normals], Colors = [.. m_Colors], Uv = [.. m_Uv], Uv2 = [.. m_Uv2] };
        mesh.SetTriangles([.. m_Triangles]);
        mesh.Upload();
        return mesh;
    }

    private void AddVertex(Mesh mesh, int i, Matrix4x4 place, Vector4 lightmap)
    {
        m_Vertices.Add(Vector3.Transform(mesh.Vertices[i], place));
        m_Normals.Add(i < mesh.Normals.Length ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)) : Vector3.UnitY);
        m_Colors.Add(i < mesh.Colors.Length ? mesh.Colors[i] : Color.White);
        m_Uv.Add(i < mesh.Uv.Length ? mesh.Uv[i] : Vector2.Zero);
        m_Uv2.Add(i < mesh.Uv2.Length ? mesh.Uv2[i] * new Vector2(lightmap.X, lightmap.Y) + new Vector2(lightmap.Z, lightmap.W) : Vector2.Zero);
    }
}
