using Ironvale.ContentBuild.Models.Cast;

namespace Ironvale.ContentBuild.Models;

/// <summary>Measures how far what soldiers hold is from their fists in battles: it must not hang in the air beside them.</summary>
internal static class GripCheck
{
    private const int MOMENTS = 6;

    /// <summary>The part of an arm that is its fist, in metres from its end.</summary>
    private const float FIST = .16f;

    /// <summary>A left hand that is farther away has let go of what needs two.</summary>
    private const float LET_GO = 3;

    /// <summary>A clip shrinks to less what it hides.</summary>
    private const float SMALLEST = .05f;

    /// <summary>
    /// Returns the largest gap for each soldier, clip and hand, from the middle of the fist to the tool, as a multiple of the fist's radius. The
    /// worst come first.
    /// </summary>
    public static IEnumerable<(string Model, string Clip, string Arm, float Gap)> FindWorst(string content) =>
        SoldierClips.Find(content).AsParallel()
            .SelectMany(pair =>
            {
                AnimationClip clip = ClipSheet.Read(Path.Combine(content, "clips", pair.Clip + ".json"));
                return Measure(ModelCatalogue.Make(pair.Recipe), clip).Select(found => (pair.Recipe.Name, pair.Clip, found.Arm, found.Gap));
            })
            .OrderByDescending(static found => found.Gap);

    private static IEnumerable<(string Arm, float Gap)> Measure(Model model, AnimationClip clip)
    {
        Mesh[] moments = [.. Enumerable.Range(0, MOMENTS).Select(i => ModelPoser.At(model, clip, i / (float)MOMENTS, Matrix4x4.Identity))];
        foreach ((string arm, string tool) in ((string, string)[])
            [(Bones.Arm(-1), Bones.Weapon(-1)), (Bones.Arm(1), Bones.Weapon(1)), (Bones.Hold(-1), Bones.GUN), (Bones.Hold(1), Bones.GUN)])
        {
            int[] fist = FindFist(model, arm);
            (int, int)[] edges = [.. FindEdges(model, tool)];
            if (fist.Length == 0 || edges.Length == 0)
                continue;
            float gap = moments.Max(moment => GetGap(moment, fist, edges));
            if (arm != Bones.Hold(1) || gap < LET_GO)
                yield return (arm, gap);
        }
    }

    private static int[] FindFist(Model model, string arm)
    {
        int joint = Array.FindIndex([.. model.Joints], other => other.Name == arm);
        if (joint < 0)
            return [];
        Mesh mesh = model.Whole;
        Vector3 shoulder = model.RestPoses()[joint].Translation;
        int[] corners = [.. Enumerable.Range(0, mesh.Vertices.Length).Where(i => (int)mesh.Uv2[i].X == joint)];
        Vector3 end = mesh.Vertices[corners.MaxBy(i => Vector3.Distance(mesh.Vertices[i], shoulder))];
        return [.. corners.Where(i => Vector3.Distance(mesh.Vertices[i], end) < FIST)];
    }

    private static IEnumerable<(int, int)> FindEdges(Model model, string tool)
    {
        Mesh mesh = model.Whole;
        int[] triangles = mesh.Triangles();
        for (int i = 0; i < triangles.Length; i++)
        {
            if (model.Joints[(int)mesh.Uv2[triangles[i]].X].Name == tool)
                yield return (triangles[i], triangles[i % 3 == 2 ? i - 2 : i + 1]);
        }
    }

    private static float GetGap(Mesh mesh, int[] fist, (int From, int To)[] edges)
    {
        Vector3 middle = fist.Aggregate(Vector3.Zero, (sum, i) => sum + mesh.Vertices[i]) / fist.Length;
        float radius = fist.Max(i => Vector3.Distance(mesh.Vertices[i], middle));
        if (edges.Max(edge => Vector3.Distance(mesh.Vertices[edge.From], mesh.Vertices[edge.To])) < SMALLEST)
            return 0;
        return edges.Min(edge => GetDistance(middle, mesh.Vertices[edge.From], mesh.Vertices[edge.To])) / radius;
    }

    private static float GetDistance(Vector3 point, Vector3 from, Vector3 to)
    {
        Vector3 way = to - from;
        float share = way == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(point - from, way) / way.LengthSquared(), 0, 1);
        return Vector3.Distance(point, from + way * share);
    }
}
