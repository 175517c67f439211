namespace Ironvale.Engine;

/// <summary>Paints what lies within an area, and under the feet of those whom a spell reaches. Points are from (-1, -1) to (1, 1).</summary>
internal static class FillingShapes
{
    public static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.FillingSplash => Collar(point.Length() - .6f, SplashAt(point) - point.Length()),
        EffectStyle.FillingPetals => Collar(point.Length() - .6f, PetalsAt(point) - point.Length()),
        EffectStyle.FillingFrame => Frame(point),
        _ => Color.White with { A = Maths.Smooth(1, .97f, point.Length()) * Stripes(point) },
    };

    /// <summary>A collar with a dark contour, open in the middle for the ring that tells the side.</summary>
    /// <param name="inner">The distance from its inner edge.</param>
    /// <param name="outer">The distance to its outer edge.</param>
    private static Color Collar(float inner, float outer)
    {
        const float LINE = .045f;
        float away = MathF.Min(inner, outer);
        var color = Color.Lerp(new Color(.2f, .16f, .24f), Color.White, Maths.Smooth(LINE - .015f, LINE + .015f, away));
        return color with { A = Maths.Smooth(0, .025f, away) };
    }

    private static Color Frame(Vector2 point)
    {
        const int TEETH = 7;
        Vector2 from = Vector2.Abs(point);
        float side = MathF.Max(from.X, from.Y), along = MathF.Min(from.X, from.Y) * TEETH / 2, tooth = 2 * MathF.Abs(along - MathF.Round(along));
        return Collar(side - .8f, .985f - .07f * tooth - side);
    }

    private static float SplashAt(Vector2 point) =>
        EffectMaterials.Outline(point, 22, static corner => corner % 2 == 0 ? float.Lerp(.9f, .99f, ModelMaths.Chance(corner, 6)) : .76f);

    private static float PetalsAt(Vector2 point)
    {
        const int PETALS = 9;
        float turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * PETALS, aside = 2 * (turn - MathF.Floor(turn)) - 1;
        return .74f + .24f * MathF.Sqrt(1 - aside * aside);
    }

    private static float Stripes(Vector2 point)
    {
        float stripe = (point.X + point.Y) * 2.4f, away = MathF.Abs(stripe - MathF.Round(stripe));
        return MathF.Max(.5f + .4f * Maths.Smooth(.27f, .23f, away), Maths.Smooth(.88f, .91f, point.Length()));
    }
}
