/*
 * Gathers the geometry of many meshes in parallel lists, then turns it into a single mesh with one
 * list of triangles. One Add takes a whole mesh and the other a single sub-mesh with its lightmap
 * region; both transform the vertices and shift the indices to match. Neither checks the vertex
 * limit, so Fits has to be asked before. Make copies the lists into a new mesh, uploads it and
 * empties them for the next batch.
 */
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>Combines many transformed meshes into one.</summary>
public sealed class MeshMerger
{
    /// <summary>
    /// These lists must stay equally long, as one index in m_Triangles selects an entry of each.
    /// Attributes that a mesh lacks are therefore filled in.
    /// </summary>
    private readonly List<Vector3> m_Vertices = [], m_Normals = [];
    private readonly List<Color> m_Colors = [];
    private readonly List<Vector2> m_Uv = [], m_Uv2 = [];
    private readonly List<int> m_Triangles = [];

    /// <summary>
    /// While this is true, Fits accepts a mesh of any size, even one above the limit by itself.
    /// </summary>
    public bool IsEmpty => m_Triangles.Count == 0;

    /// <summary>Whether adding the mesh stays within the vertex limit.</summary>
    public bool Fits(Mesh mesh) => IsEmpty || m_Vertices.Count + mesh.Vertices.Length <= Mesh.MAX_VERTICES;

    /// <param name="mark">The second uv of all its vertices, if it isn't the mesh's own.</param>
    public void Add(Mesh mesh, Matrix4x4 place, Vector2? mark = null)
    {
        // Taken before the lists grow: with 100 vertices present, corner 2 of the new mesh becomes
        // index 102.
        int first = m_Vertices.Count, count = mesh.Vertices.Length;
        Span<Vector3> vertices = Extend(m_Vertices, count), normals = Extend(m_Normals, count);
        for (int i = 0; i < count; i++)
            vertices[i] = Vector3.Transform(mesh.Vertices[i], place);
        for (int i = 0; i < count; i++)
            normals[i] = i < mesh.Normals.Length ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)) : Vector3.UnitY;
        Append(m_Colors, mesh.Colors, count, Color.White);
        Append(m_Uv, mesh.Uv, count, Vector2.Zero);
        // With a mark, the empty array makes Append fill all the entries with it.
        Append(m_Uv2, mark == null ? mesh.Uv2 : [], count, mark ?? Vector2.Zero);
        for (int part = 0; part < mesh.SubMeshes; part++)
        {
            ReadOnlySpan<int> corners = mesh.Triangles(part);
            Span<int> triangles = Extend(m_Triangles, corners.Length);
            for (int i = 0; i < corners.Length; i++)
                triangles[i] = first + corners[i];
        }
    }

    /// <summary>Adds one sub-mesh, with only the vertices it uses.</summary>
    /// <param name="lightmap">Scale and offset of its region in the lightmap.</param>
    public void Add(Mesh mesh, int part, Matrix4x4 place, Vector4 lightmap)
    {
        // Holds each vertex's new index plus one, so that 0 means not yet added. The first vertex
        // in an empty merger stores 1 and is index 0.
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

    /// <summary>Starts over afterwards, with the same memory.</summary>
    public Mesh Make(string name)
    {
        var mesh = new Mesh { Name = name, Vertices = [.. m_Vertices], Normals = [.. m_Normals], Colors = [.. m_Colors], Uv = [.. m_Uv], Uv2 = [.. m_Uv2] };
        mesh.SetTriangles([.. m_Triangles]);
        mesh.Upload();
        m_Vertices.Clear();
        m_Normals.Clear();
        m_Colors.Clear();
        m_Uv.Clear();
        m_Uv2.Clear();
        m_Triangles.Clear();
        return mesh;
    }

    /// <param name="values">Filled up with the usual value if there are too few.</param>
    private static void Append<T>(List<T> list, T[] values, int count, T usual)
    {
        int known = Math.Min(values.Length, count);
        Span<T> added = Extend(list, count);
        values.AsSpan(0, known).CopyTo(added);
        added[known..].Fill(usual);
    }

    private static Span<T> Extend<T>(List<T> list, int count)
    {
        // The new entries aren't initialised, so callers must write them all, and before the list
        // grows again, which may leave the span on an old array.
        CollectionsMarshal.SetCount(list, list.Count + count);
        return CollectionsMarshal.AsSpan(list)[^count..];
    }

    private void AddVertex(Mesh mesh, int i, Matrix4x4 place, Vector4 lightmap)
    {
        m_Vertices.Add(Vector3.Transform(mesh.Vertices[i], place));
        m_Normals.Add(i < mesh.Normals.Length ? Vector3.Normalize(Vector3.TransformNormal(mesh.Normals[i], place)) : Vector3.UnitY);
        m_Colors.Add(i < mesh.Colors.Length ? mesh.Colors[i] : Color.White);
        m_Uv.Add(i < mesh.Uv.Length ? mesh.Uv[i] : Vector2.Zero);
        // A coordinate of 0.5 with scale 0.25 and offset 0.5 ends up at 0.625.
        m_Uv2.Add(i < mesh.Uv2.Length ? mesh.Uv2[i] * new Vector2(lightmap.X, lightmap.Y) + new Vector2(lightmap.Z, lightmap.W) : Vector2.Zero);
    }
}
