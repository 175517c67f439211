namespace Ironvale.Engine;

/// <summary>A version of a mesh for some sizes on the screen. Only the faces that the viewer can see are sent to the GPU.</summary>
/// <param name="resolution">The pixels per metre up to which it looks like the mesh itself.</param>
/// <param name="triangles">Indices of the mesh's vertices.</param>
public sealed class MeshLevel(float resolution, int[] triangles)
{
    /// <summary>Metres by which the wind may move a face.</summary>
    private const float SWAY = .1f;

    private Face[]? m_Faces;

    public float Resolution => resolution;

    public int[] Triangles => triangles;

    /// <param name="Plane">The outward normal, and the plane's distance from the origin.</param>
    /// <param name="Middle">With w = 1.</param>
    /// <param name="Radius">Of a ball around the middle.</param>
    /// <param name="Joint">The joint that moves the face.</param>
    private readonly record struct Face(Vector4 Plane, Vector4 Middle, float Radius, int Joint);

    /// <summary>Copies the indices of the faces that look towards the viewer and are not beside the screen.</summary>
    /// <param name="mesh">The mesh of this level.</param>
    /// <param name="eyes">The viewer for each joint: the sign of its product with a face's plane tells on which side it is.</param>
    /// <param name="sides">For each joint, the planes of <see cref="View.GetSides"/>, with unit normals; empty if all is on the screen.</param>
    /// <param name="offset">Added to the indices.</param>
    /// <param name="limit">How many of the indices are looked at.</param>
    /// <param name="target">Must have room for them.</param>
    /// <returns>The number of indices.</returns>
    internal int CopySeen(Mesh mesh, ReadOnlySpan<Vector4> eyes, ReadOnlySpan<Vector4> sides, int offset, int limit, Span<int> target)
    {
        ReadOnlySpan<Face> faces = (m_Faces ??= MakeFaces(mesh)).AsSpan(0, limit / 3);
        int count = 0;
        for (int i = 0; i < faces.Length; i++)
        {
            ref readonly Face face = ref faces[i];
            if (Vector4.Dot(face.Plane, eyes[face.Joint]) <= 0 || sides.Length > 0 && IsBeside(face, sides.Slice(face.Joint * View.SIDES, View.SIDES)))
                continue;
            target[count] = triangles[i * 3] + offset;
            target[count + 1] = triangles[i * 3 + 1] + offset;
            target[count + 2] = triangles[i * 3 + 2] + offset;
            count += 3;
        }

        return count;
    }

    private static bool IsBeside(in Face face, ReadOnlySpan<Vector4> sides)
    {
        foreach (Vector4 side in sides)
        {
            if (Vector4.Dot(side, face.Middle) < -face.Radius)
                return true;
        }

        return false;
    }

    private Face[] MakeFaces(Mesh mesh) => [.. triangles.Chunk(3).Select(corners => MakeFace(mesh, corners))];

    private static Face MakeFace(Mesh mesh, int[] corners)
    {
        Vector3 a = mesh.Vertices[corners[0]], b = mesh.Vertices[corners[1]], c = mesh.Vertices[corners[2]], middle = (a + b + c) / 3;
        Vector3 normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        float radius = MathF.Max(MathF.Max(Vector3.Distance(a, middle), Vector3.Distance(b, middle)), Vector3.Distance(c, middle));
        return new Face(new Vector4(normal, Vector3.Dot(normal, a)), new Vector4(middle, 1), radius + SWAY, (int)mesh.Uv2[corners[0]].X);
    }
}
