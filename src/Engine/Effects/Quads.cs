namespace Ironvale.Engine;

/// <summary>Flat pieces of effects in the world.</summary>
internal static class Quads
{
    private static readonly Rect s_Whole = new(0, 0, 1, 1);

    /// <param name="right">From the middle to the right border.</param>
    /// <param name="up">From the middle to the upper border.</param>
    public static void Add(Vector3 middle, Vector3 right, Vector3 up, Color color, Material material, Rect? uv = null) =>
        Add(middle - right - up, middle - right + up, middle + right + up, middle + right - up, color, color, material, uv);

    /// <summary>A strip that turns its flat side to the viewer.</summary>
    public static void AddStreak(in View view, Vector3 from, Vector3 to, float width, Color color, Material material)
    {
        Vector3 side = SideOf(view, from, to - from) * width / 2;
        Add(from - side, to - side, to + side, from + side, color, color, material);
    }

    /// <summary>Across a way, as the viewer sees it; length 1.</summary>
    public static Vector3 SideOf(in View view, Vector3 place, Vector3 way)
    {
        Vector3 side = Vector3.Cross(way, place - view.Position);
        return side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) : Vector3.Zero;
    }

    /// <summary>Corners run round; the first two lie at the beginning of the picture.</summary>
    public static void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color first, Color last, Material material, Rect? part = null)
    {
        Rect uv = part ?? s_Whole;
        uint from = first.Packed, to = last.Packed;
        Batch.Add(
            [
                new BatchVertex(a, new Vector2(uv.X, uv.Y), from),
                new BatchVertex(b, new Vector2(uv.X, uv.Top), from),
                new BatchVertex(c, new Vector2(uv.Right, uv.Top), to),
                new BatchVertex(d, new Vector2(uv.Right, uv.Y), to),
            ],
            [0, 1, 2, 0, 2, 3],
            null,
            material);
    }
}
