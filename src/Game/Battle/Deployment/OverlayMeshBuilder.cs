/*
 * Gathers geometry in lists that keep their capacity between uses. A caller runs Clear, then
 * AddMesh for each copy, then WriteTo, which copies the lists into the mesh but leaves them
 * filled, so without another Clear the next mesh would contain the old copies too.
 */
namespace Ironvale.Game;

/// <summary>Combines placed copies of small meshes into one, in buffers that are reused.</summary>
internal sealed class OverlayMeshBuilder
{
    private readonly List<Vector3> m_Vertices = [], m_Normals = [];
    private readonly List<Vector2> m_Uv = [], m_Uv2 = [];
    private readonly List<Color> m_Colors = [];
    private readonly List<int> m_Triangles = [];

    public void Clear()
    {
        m_Vertices.Clear();
        m_Normals.Clear();
        m_Uv.Clear();
        m_Uv2.Clear();
        m_Colors.Clear();
        m_Triangles.Clear();
    }

    public void AddMesh(Mesh template, Vector3 position, Quaternion rotation)
    {
        // Indices go in before the vertices, while the count still covers earlier copies only:
        // after 4 vertices, index 2 becomes 6.
        foreach (int index in template.Triangles())
            m_Triangles.Add(m_Vertices.Count + index);
        for (int i = 0; i < template.Vertices.Length; i++)
        {
            m_Vertices.Add(position + Vector3.Transform(template.Vertices[i], rotation));
            m_Normals.Add(Vector3.Transform(ItemOr(template.Normals, i, Vector3.UnitY), rotation));
            m_Uv.Add(ItemOr(template.Uv, i, Vector2.Zero));
            m_Uv2.Add(ItemOr(template.Uv2, i, Vector2.Zero));
            m_Colors.Add(ItemOr(template.Colors, i, Color.White));
        }
    }

    public void WriteTo(Mesh mesh)
    {
        mesh.Vertices = [.. m_Vertices];
        mesh.Normals = [.. m_Normals];
        mesh.Uv = [.. m_Uv];
        mesh.Uv2 = [.. m_Uv2];
        mesh.Colors = [.. m_Colors];
        mesh.SetTriangles([.. m_Triangles]);
        mesh.Upload();
    }

    /// <summary>
    /// Fills in for a template's short or empty array, so that entry i describes vertex i in every
    /// vertex list.
    /// </summary>
    private static T ItemOr<T>(T[] items, int index, T fallback) => index < items.Length ? items[index] : fallback;
}
