namespace Ironvale.Engine;

/// <summary>A version of a mesh for some sizes on the screen. Only the faces that the viewer can see are sent to the GPU.</summary>
/// <param name="resolution">The pixels per metre up to which it looks like the mesh itself.</param>
/// <param name="triangles">Indices of the mesh's vertices.</param>
public sealed class MeshLevel(float resolution, int[] triangles)
{
    /// <summary>Metres by which the wind may move a face.</summary>
    private const float SWAY = .1f;

    /// <summary>Metres of depth within which the faces keep their order: neighbours share vertices, which are then computed only once.</summary>
    private const float LAYER = .5f;

    /// <summary>Of all its triangles, and of the first ones, which are enough for some cameras.</summary>
    private Face[] m_Faces = [], m_FirstFaces = [];

    public float Resolution => resolution;

    public int[] Triangles => triangles;

    /// <param name="Plane">The outward normal, and the plane's distance from the origin.</param>
    /// <param name="Middle">With w = 1.</param>
    /// <param name="Radius">Of a ball around the middle.</param>
    /// <param name="Joint">The joint that moves the face.</param>
    /// <param name="A">Its corners.</param>
    private readonly record struct Face(Vector4 Plane, Vector4 Middle, float Radius, int Joint, int A, int B, int C);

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
        ref Face[] faces = ref limit == triangles.Length ? ref m_Faces : ref m_FirstFaces;
        if (faces.Length != limit / 3)
            faces = MakeFaces(mesh, limit, eyes[0]);
        int count = 0;
        foreach (ref readonly Face face in faces.AsSpan())
        {
            if (Vector4.Dot(face.Plane, eyes[face.Joint]) <= 0 || sides.Length > 0 && IsBeside(face, sides.Slice(face.Joint * View.SIDES, View.SIDES)))
                continue;
            target[count] = face.A + offset;
            target[count + 1] = face.B + offset;
            target[count + 2] = face.C + offset;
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

    /// <summary>
    /// Sorts the faces roughly from front to back for the first viewer, as pixels that are hidden already cost next to nothing. Most models are always
    /// seen from about the same side.
    /// </summary>
    private Face[] MakeFaces(Mesh mesh, int count, Vector4 eye)
    {
        var faces = new Face[count / 3];
        for (int i = 0; i < faces.Length; i++)
            faces[i] = MakeFace(mesh, triangles[i * 3], triangles[i * 3 + 1], triangles[i * 3 + 2]);
        Vector3 forward = Vector3.Normalize(eye.AsVector3()) * (eye.W > 0 ? 1 : -1);
        return [.. faces.OrderBy(face => MathF.Floor(Vector3.Dot(face.Middle.AsVector3(), forward) / LAYER))];
    }

    private static Face MakeFace(Mesh mesh, int cornerA, int cornerB, int cornerC)
    {
        Vector3 a = mesh.Vertices[cornerA], b = mesh.Vertices[cornerB], c = mesh.Vertices[cornerC], middle = (a + b + c) / 3;
        Vector3 normal = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        float radius = MathF.Max(MathF.Max(Vector3.Distance(a, middle), Vector3.Distance(b, middle)), Vector3.Distance(c, middle));
        return new Face(new Vector4(normal, Vector3.Dot(normal, a)), new Vector4(middle, 1), radius + SWAY, (int)mesh.Uv2[cornerA].X, cornerA, cornerB, cornerC);
    }
}
