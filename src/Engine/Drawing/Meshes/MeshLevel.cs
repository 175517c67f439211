namespace Ironvale.Engine;

/// <summary>A version of a mesh for some sizes on the screen. Only the faces that the viewer can see are sent to the GPU.</summary>
/// <param name="resolution">The pixels per metre up to which it looks like the mesh itself.</param>
/// <param name="triangles">Indices of the mesh's vertices.</param>
public sealed class MeshLevel(float resolution, int[] triangles)
{
    private Face[]? m_Faces;

    public float Resolution => resolution;

    public int[] Triangles => triangles;

    /// <param name="Plane">The outward normal, and the plane's distance from the origin.</param>
    /// <param name="Joint">The joint that moves the face.</param>
    private readonly record struct Face(Vector4 Plane, int Joint);

    /// <summary>Copies the indices of the faces that look towards the viewer.</summary>
    /// <param name="mesh">The mesh of this level.</param>
    /// <param name="eyes">The viewer for each joint: the sign of its product with a face's plane tells on which side it is.</param>
    /// <param name="offset">Added to the indices.</param>
    /// <param name="limit">How many of the indices are looked at.</param>
    /// <param name="target">Must have room for them.</param>
    /// <returns>The number of indices.</returns>
    internal int CopySeen(Mesh mesh, ReadOnlySpan<Vector4> eyes, int offset, int limit, Span<int> target)
    {
        ReadOnlySpan<Face> faces = (m_Faces ??= MakeFaces(mesh)).AsSpan(0, limit / 3);
        int count = 0;
        for (int i = 0; i < faces.Length; i++)
        {
            if (Vector4.Dot(faces[i].Plane, eyes[faces[i].Joint]) <= 0)
                continue;
            target[count] = triangles[i * 3] + offset;
            target[count + 1] = triangles[i * 3 + 1] + offset;
            target[count + 2] = triangles[i * 3 + 2] + offset;
            count += 3;
        }

        return count;
    }

    private Face[] MakeFaces(Mesh mesh) => [.. triangles.Chunk(3).Select(corners => MakeFace(mesh, corners))];

    private static Face MakeFace(Mesh mesh, int[] corners)
    {
        Vector3 a = mesh.Vertices[corners[0]];
        Vector3 normal = Vector3.Normalize(Vector3.Cross(mesh.Vertices[corners[1]] - a, mesh.Vertices[corners[2]] - a));
        return new Face(new Vector4(normal, Vector3.Dot(normal, a)), (int)mesh.Uv2[corners[0]].X);
    }
}
