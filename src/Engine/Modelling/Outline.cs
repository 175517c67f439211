namespace Ironvale.Engine;

/// <summary>Convex outlines for extrusion. They are wound anticlockwise seen from above; cross-sections, seen from the front.</summary>
public static class Outline
{
    /// <param name="cut">How much of each corner is cut off; with a cut the outline has eight points.</param>
    public static Vector2[] Rectangle(float width, float depth, float cut = 0)
    {
        float w = width / 2, d = depth / 2;
        return cut <= 0
            ? [new(-w, -d), new(-w, d), new(w, d), new(w, -d)]
            :
            [
                new(-w + cut, -d), new(-w, -d + cut), new(-w, d - cut), new(-w + cut, d),
                new(w - cut, d), new(w, d - cut), new(w, -d + cut), new(w - cut, -d),
            ];
    }

    public static Vector2[] Polygon(int sides, float radius, float turn = 0)
    {
        var points = new Vector2[sides];
        for (int i = 0; i < sides; i++)
        {
            float angle = turn - (i + .5f) * 360 / sides;
            points[i] = new Vector2(ModelMaths.Cos(angle), ModelMaths.Sin(angle)) * radius;
        }

        return points;
    }

    /// <summary>Turns an outline that is wound the wrong way, as a solid of it would show its inside.</summary>
    public static Vector2[] Wind(Vector2[] outline)
    {
        float area = 0;
        for (int i = 0; i < outline.Length; i++)
            area += Cross(outline[i], outline[(i + 1) % outline.Length]);
        return area > 0 ? [.. outline.Reverse()] : outline;
    }

    public static Vector2[] Shift(Vector2[] outline, float x, float z) => [.. outline.Select(p => p + new Vector2(x, z))];

    /// <summary>Insets the outline on all sides; a negative distance widens it.</summary>
    public static Vector2[] Inset(Vector2[] outline, float by)
    {
        if (MathF.Abs(by) < 1e-5f)
            return outline;

        int n = outline.Length;
        var result = new Vector2[n];
        for (int i = 0; i < n; i++)
        {
            Vector2 before = Vector2.Normalize(outline[i] - outline[(i + n - 1) % n]);
            Vector2 after = Vector2.Normalize(outline[(i + 1) % n] - outline[i]);
            var inward = new Vector2(before.Y + after.Y, -before.X - after.X);
            result[i] = outline[i] + inward * (2 * by / MathF.Max(inward.LengthSquared(), .3f));
        }

        JoinTurnedEdges(outline, result);
        return result;
    }

    /// <summary>An edge shorter than the inset, such as a cut corner, would turn around; it shrinks to the point where its neighbours meet.</summary>
    private static void JoinTurnedEdges(Vector2[] outline, Vector2[] inset)
    {
        int n = outline.Length;
        bool[] isTurned = [.. outline.Select((point, i) => Vector2.Dot(outline[(i + 1) % n] - point, inset[(i + 1) % n] - inset[i]) < 0)];
        for (int i = 0; i < n; i++)
        {
            int before = (i + n - 1) % n, end = (i + 1) % n, after = (i + 2) % n;
            if (!isTurned[i] || isTurned[before] || isTurned[end])
                continue;
            Vector2 first = outline[i] - outline[before], second = outline[after] - outline[end], gap = inset[end] - inset[i];
            float crossing = Cross(first, second);
            if (MathF.Abs(crossing) > 1e-6f)
                inset[i] = inset[end] = inset[i] + first * (Cross(gap, second) / crossing);
        }
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    /// <summary>Reduces eight points to four, for low-detail models where the cut corners wouldn't show.</summary>
    public static Vector2[] WithoutCuts(Vector2[] outline) =>
        [.. Enumerable.Range(0, outline.Length / 2).Select(i => (outline[i * 2] + outline[i * 2 + 1]) / 2)];

    /// <summary>A mirrored cross-section at depth z, given by its right half from bottom to top.</summary>
    public static Vector3[] Section(float z, params (float X, float Y)[] rightHalf)
    {
        IEnumerable<Vector3> right = rightHalf.Select(p => new Vector3(p.X, p.Y, z));
        IEnumerable<Vector3> left = rightHalf.Reverse().Where(p => p.X > 1e-4f).Select(p => new Vector3(-p.X, p.Y, z));
        return [.. right, .. left];
    }
}
