namespace Ironvale.Engine;

/// <summary>Adds world-space quads for effects to the <see cref="Batch"/>.</summary>
internal static class Quads
{
    /// <summary>Nothing is pulled further towards the camera than this share of the way.</summary>
    private const float MOST_PULL = .5f;

    /// <param name="right">From the centre to the right edge.</param>
    /// <param name="up">From the centre to the top edge.</param>
    public static void Add(Vector3 middle, Vector3 right, Vector3 up, Color color, in EffectStamp stamp) =>
        Add(middle - right - up, middle - right + up, middle + right + up, middle + right - up, color, color, stamp);

    /// <summary>Adds a strip that faces the camera.</summary>
    public static void AddStreak(in View view, Vector3 from, Vector3 to, float width, Color color, in EffectStamp stamp)
    {
        Vector3 side = SideOf(view, from, to - from) * width / 2;
        Add(from - side, to - side, to + side, from + side, color, color, stamp);
    }

    /// <summary>Returns the unit vector perpendicular to both a direction and the line of sight.</summary>
    public static Vector3 SideOf(in View view, Vector3 place, Vector3 way)
    {
        Vector3 side = Vector3.Cross(way, place - view.Position);
        return side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) : Vector3.Zero;
    }

    /// <summary>Returns the level unit vector perpendicular to a direction.</summary>
    public static Vector3 FlatSideOf(Vector3 way)
    {
        Vector3 side = Vector3.Cross(Vector3.UnitY, way);
        return side.LengthSquared() > 1e-12f ? Vector3.Normalize(side) : Vector3.Zero;
    }

    /// <summary>Moves a place towards the camera, and returns the share of the way, by which things there must be smaller to look as large.</summary>
    public static float PullTo(in View view, float pull, ref Vector3 place)
    {
        float share = MathF.Min(pull / Vector3.Distance(view.Position, place), MOST_PULL);
        place = Vector3.Lerp(place, view.Position, share);
        return share;
    }

    /// <summary>The corners are in winding order; the first two are at the start of the texture.</summary>
    public static void Add(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color first, Color last, in EffectStamp stamp)
    {
        Rect uv = stamp.Area;
        uint from = first.Packed, to = last.Packed;
        Batch.Add(
            [
                new BatchVertex(a, new Vector2(uv.X, uv.Y), from, stamp.Values),
                new BatchVertex(b, new Vector2(uv.X, uv.Top), from, stamp.Values),
                new BatchVertex(c, new Vector2(uv.Right, uv.Top), to, stamp.Values),
                new BatchVertex(d, new Vector2(uv.Right, uv.Y), to, stamp.Values),
            ],
            [0, 1, 2, 0, 2, 3],
            null,
            stamp.Material);
    }
}
