namespace Ironvale.Engine;

/// <summary>What the ornaments and signs of areas are drawn with. Shapes are given by the distance to their edge, negative within.</summary>
internal static class TileShapes
{
    /// <summary>How wide contours are, and how soft.</summary>
    private const float LINE = .13f, SOFT = .05f;

    /// <summary>Adds a shape with a dark contour.</summary>
    /// <param name="away">The distance to its edge, negative within.</param>
    public static Color Draw(Color under, float away, Color fill, Color? contour = null) =>
        Fill(under, away, Color.Lerp(fill, contour ?? Dark(fill), Maths.Smooth(-LINE - SOFT, -LINE + SOFT, away)));

    public static Color Fill(Color under, float away, Color fill)
    {
        float cover = Maths.Smooth(SOFT, -SOFT, away), left = under.A * (1 - cover), opacity = cover + left;
        return opacity <= 0 ? default : Color.Lerp(under, fill, cover / opacity) with { A = opacity };
    }

    public static Color Dark(Color color) => Color.Lerp(color, new Color(.07f, .05f, .14f), .68f) with { A = 1 };

    public static float Disc(Vector2 point, float x, float y, float radius) => (point - new Vector2(x, y)).Length() - radius;

    public static float Box(Vector2 point, float halfWidth, float halfHeight) =>
        MathF.Max(MathF.Abs(point.X) - halfWidth, MathF.Abs(point.Y) - halfHeight);
}
