namespace Ironvale.Game;

/// <summary>Cuts the faces of a solid along a plane, and closes both parts where they broke.</summary>
internal static class SolidCut
{
    /// <summary>How dark a break is, at its edge and in the middle.</summary>
    private const float EDGE = .3f, MIDDLE = .62f;

    private static readonly Vector3 s_Char = ModelMaths.Hex(0x3E3634);

    /// <returns>What lies before and beyond the plane.</returns>
    public static (List<RuinCorner[]> Before, List<RuinCorner[]> Beyond) Cut(IReadOnlyList<RuinCorner[]> faces, Plane plane)
    {
        List<RuinCorner[]> before = [], beyond = [];
        List<(RuinCorner, RuinCorner)> edges = [];
        foreach (RuinCorner[] face in faces)
        {
            float[] distances = [.. face.Select(corner => Plane.DotCoordinate(plane, corner.Place))];
            if (Clip(face, distances, 1, before) is { } edge)
                edges.Add(edge);
            Clip(face, distances, -1, beyond);
        }

        if (edges.Count < 3)
            return (before, beyond);
        Vector3 middle = edges.Aggregate(Vector3.Zero, static (sum, edge) => sum + edge.Item1.Place + edge.Item2.Place) / (edges.Count * 2);
        Vector3 paint = edges.Aggregate(Vector3.Zero, static (sum, edge) => sum + edge.Item1.Paint) / edges.Count;
        var core = new RuinCorner(middle, ModelMaths.Mix(paint, s_Char, MIDDLE), .8f);
        foreach ((RuinCorner a, RuinCorner b) in edges)
        {
            RuinCorner[] lid = [Open(a), Open(b), core];
            bool isOutward = Vector3.Dot(Vector3.Cross(lid[1].Place - lid[0].Place, lid[2].Place - lid[0].Place), plane.Normal) > 0;
            RuinCorner[] turned = [lid[1], lid[0], lid[2]];
            before.Add(isOutward ? lid : turned);
            beyond.Add(isOutward ? turned : lid);
        }

        return (before, beyond);
    }

    private static RuinCorner Open(RuinCorner corner) => corner with { Paint = ModelMaths.Mix(corner.Paint, s_Char, EDGE) };

    /// <summary>Adds what lies on one side of the plane, and returns the edge on the plane, if any.</summary>
    private static (RuinCorner, RuinCorner)? Clip(RuinCorner[] face, float[] distances, int side, List<RuinCorner[]> target)
    {
        List<RuinCorner> left = [], edge = [];
        for (int i = 0; i < 3; i++)
        {
            int next = (i + 1) % 3;
            bool isLeft = distances[i] * side <= 0;
            if (isLeft)
                left.Add(face[i]);
            if (isLeft == distances[next] * side <= 0)
                continue;
            left.Add(RuinCorner.Mix(face[i], face[next], distances[i] / (distances[i] - distances[next])));
            edge.Add(left[^1]);
        }

        for (int i = 2; i < left.Count; i++)
            target.Add([left[0], left[i - 1], left[i]]);
        return edge.Count == 2 ? (edge[0], edge[1]) : null;
    }
}
