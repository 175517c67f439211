namespace Ironvale.Engine;

/// <summary>
/// Paints small pieces of what breaks, in greys that particles colour. Their edges are dark, or one wouldn't see them before what they come from.
/// Points are from (-1, -1) to (1, 1).
/// </summary>
internal static class PieceShapes
{
    private const float INK = .11f, SOFT = .06f, LIT = 1, SHADED = .74f, DARK = .2f;

    /// <summary>A shard that is split off to a point at one side, and broken raggedly at its lower end.</summary>
    public static Color Splinter(Vector2 point)
    {
        const float HALF = .27f, SPLIT_FROM = -.25f;
        float right = HALF - 2 * HALF * MathF.Max(point.Y - SPLIT_FROM, 0) / (1 - SPLIT_FROM);
        float ragged = .3f * MathF.Abs(MathF.Sin(point.X * 9 + .6f)) - .95f;
        return Shade(MathF.Min(MathF.Min(point.X + HALF, right - point.X), point.Y - ragged), point.X < -.04f);
    }

    /// <summary>A lump of few straight edges, lit from above.</summary>
    public static Color Chip(Vector2 point)
    {
        float rim = EffectMaterials.Outline(point, 6, static i => float.Lerp(.62f, .96f, ModelMaths.Chance(i, 5)));
        return Shade(rim - point.Length(), point.Y > .5f * MathF.Abs(point.X) - .2f);
    }

    /// <summary>A scrap that is torn along two sides and folded across.</summary>
    public static Color Shred(Vector2 point)
    {
        float wide = .56f + .12f * MathF.Sin(point.Y * 9), high = .8f + .14f * MathF.Sin(point.X * 13);
        float side = point.X - .25f * point.Y * point.Y;
        return Shade(MathF.Min(wide - MathF.Abs(side), high - MathF.Abs(point.Y)), point.Y > .5f * point.X - .1f);
    }

    private static Color Shade(float depth, bool isLit)
    {
        float tone = float.Lerp(DARK, isLit ? LIT : SHADED, Maths.Smooth(INK - SOFT, INK, depth));
        return new Color(tone, tone, tone, Maths.Smooth(0, SOFT, depth));
    }
}
