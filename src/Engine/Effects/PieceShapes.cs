namespace Ironvale.Engine;

/// <summary>
/// Paints small pieces of what breaks, in greys that particles colour. Their edges are dark, or one wouldn't see them before what they come from.
/// Points are from (-1, -1) to (1, 1).
/// </summary>
internal static class PieceShapes
{
    private const float INK = .11f, SOFT = .06f, LIT = 1, SHADED = .8f, DEEP = .62f, DARK = .36f;

    /// <summary>A piece of a board, broken slantwise at one end and raggedly at the other. A pointed one would look like a dart.</summary>
    public static Color Splinter(Vector2 point)
    {
        const float HALF = .24f;
        float slant = .62f - 1.1f * point.X, ragged = .16f * MathF.Abs(MathF.Sin(point.X * 9 + .6f)) - .92f;
        float depth = MathF.Min(MathF.Min(HALF - MathF.Abs(point.X), slant - point.Y), point.Y - ragged);
        return Shade(depth, point.X < .06f ? LIT : SHADED);
    }

    /// <summary>A lump of few straight edges with three sides, lit from above.</summary>
    public static Color Chip(Vector2 point)
    {
        float rim = EffectMaterials.Outline(point, 5, static i => float.Lerp(.55f, .98f, ModelMaths.Chance(i, 5)));
        float tone = point.Y > .4f * MathF.Abs(point.X) - .05f ? LIT : point.X < .1f ? SHADED : DEEP;
        return Shade(rim - point.Length(), tone);
    }

    /// <summary>A scrap with straight sides that is torn at one end and folded across. More jags would look like a leaf.</summary>
    public static Color Shred(Vector2 point)
    {
        float torn = .74f + .07f * MathF.Sin(point.X * 10), side = point.X - .2f * point.Y;
        return Shade(MathF.Min(.56f - MathF.Abs(side), MathF.Min(torn - point.Y, .8f + point.Y)), point.Y > .5f * point.X - .1f ? LIT : SHADED);
    }

    private static Color Shade(float depth, float tone)
    {
        float shown = float.Lerp(DARK, tone, Maths.Smooth(INK - SOFT, INK, depth));
        return new Color(shown, shown, shown, Maths.Smooth(0, SOFT, depth));
    }
}
