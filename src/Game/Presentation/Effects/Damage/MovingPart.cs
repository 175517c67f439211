namespace Ironvale.Game;

/// <summary>Finds the gun, dish or crane that moves on a building, by which its ruin is recognised.</summary>
internal static class MovingPart
{
    /// <summary>Metres. Doors, fans and other flat parts tell nothing.</summary>
    private const float FLAT = .36f;

    /// <summary>Share of the building's width.</summary>
    private const float LARGE = .4f;

    /// <summary>Returns the pieces of the largest part that moves; empty if there is none, or a small one.</summary>
    public static HashSet<int> Find(Model intact, ModelPieces pieces)
    {
        Mesh mesh = intact.Whole;
        int body = mesh.Uv2.Min(static uv => (int)uv.X);
        int[] joints = [.. Enumerable.Range(0, intact.Joints.Count).Select(joint => TopJoint(intact.Joints, joint, body))];
        IGrouping<int, int>? largest = Enumerable.Range(0, mesh.Vertices.Length).GroupBy(i => joints[(int)mesh.Uv2[i].X])
            .Where(part => part.Key > body && !IsLoose(intact.Joints[part.Key].Name))
            .MaxBy(part => SizeOf(part).Length());
        return largest != null && IsTelling(SizeOf(largest)) ? [.. largest.Select(pieces.Of)] : [];

        Vector3 SizeOf(IEnumerable<int> vertices) => Bounds.Of(vertices.Select(i => mesh.Vertices[i])).Size;
        bool IsTelling(Vector3 size) => size.Length() > mesh.Bounds.Size.X * LARGE && MathF.Min(size.X, MathF.Min(size.Y, size.Z)) > FLAT;
    }

    /// <summary>Whether it is the contents of a store, or a flag.</summary>
    private static bool IsLoose(string joint) =>
        joint.StartsWith("bn_fill", StringComparison.Ordinal) || joint == FurlingFlag.JOINT;

    /// <summary>The joint's ancestor right below the body, whose joint comes before all that move on it.</summary>
    private static int TopJoint(IReadOnlyList<ModelJoint> joints, int joint, int body)
    {
        while (joints[joint].Parent > body)
            joint = joints[joint].Parent;
        return joint;
    }
}
