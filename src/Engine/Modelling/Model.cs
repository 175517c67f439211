namespace Ironvale.Engine;

/// <summary>A finished model: its joints, its mesh in the rest pose and its glow points.</summary>
public sealed class Model : EngineObject
{
    public const int MAX_JOINTS = 64;

    /// <param name="seen">How many triangles at the start of <paramref name="whole"/> the game camera can see.</param>
    public Model(string name, IReadOnlyList<ModelJoint> joints, Mesh whole, int seen, IReadOnlyList<GlowPoint> glows)
    {
        Name = name;
        Joints = joints;
        Whole = whole;
        Drawn = seen * 3 < whole.Triangles().Length ? FirstTriangles(whole, seen) : whole;
        Glows = glows;
        Parts = [.. Enumerable.Repeat(Bounds.Empty, joints.Count)];
        for (int i = 0; i < whole.Vertices.Length; i++)
        {
            ref Bounds part = ref Parts[(int)whole.Uv2[i].X];
            part = part.With(whole.Vertices[i]);
        }
    }

    public IReadOnlyList<ModelJoint> Joints { get; }

    /// <summary>All faces, for shadows, portraits and cameras that look from other directions.</summary>
    public Mesh Whole { get; }

    /// <summary>The faces visible to the game camera, which never rotates. The same mesh if no face was trimmed.</summary>
    public Mesh Drawn { get; }

    public IReadOnlyList<GlowPoint> Glows { get; }

    /// <summary>The rest-pose bounds of each joint's vertices; empty for joints without any.</summary>
    internal Bounds[] Parts { get; }

    /// <summary>Each joint's rest pose in model space. A vertex is transformed by its joint's pose × the inverse of this.</summary>
    public Matrix4x4[] RestPoses()
    {
        var poses = new Matrix4x4[Joints.Count];
        for (int i = 0; i < poses.Length; i++)
        {
            ModelJoint joint = Joints[i];
            Matrix4x4 local = Matrix4x4.CreateFromQuaternion(joint.Rotation) * Matrix4x4.CreateTranslation(joint.Position);
            poses[i] = joint.Parent < 0 ? local : local * poses[joint.Parent];
        }

        return poses;
    }

    /// <summary>Vertices are numbered in order of first use, so the first triangles need only the first vertices.</summary>
    private static Mesh FirstTriangles(Mesh whole, int count)
    {
        int[] triangles = whole.Triangles()[..(count * 3)];
        int corners = triangles.Length == 0 ? 0 : triangles.Max() + 1;
        var mesh = new Mesh
        {
            Vertices = whole.Vertices[..corners],
            Normals = whole.Normals[..corners],
            Colors = whole.Colors[..corners],
            Uv = whole.Uv[..corners],
            Uv2 = whole.Uv2[..corners],
        };
        mesh.SetTriangles(triangles);
        mesh.Upload();
        return mesh;
    }
}
