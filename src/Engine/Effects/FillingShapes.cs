namespace Ironvale.Engine;

/// <summary>Paints what lies within an area, and under the feet of those whom a spell reaches. Points are from (-1, -1) to (1, 1).</summary>
internal static class FillingShapes
{
    public static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        EffectStyle.FillingSwirl => Swirl(point),
        EffectStyle.FillingRipples => Wash(point, Ripples(point)),
        EffectStyle.FillingFog => Wash(point, .45f + .55f * Swirl(point).A),
        EffectStyle.FillingDial => Wash(point, Dial(point)),
        EffectStyle.FillingCracks => Wash(point, Cracks(point)),
        EffectStyle.FillingBloom => Bloom(point),
        EffectStyle.FillingFangs => Fangs(point),
        EffectStyle.FillingSplash => Collar(point.Length() - .6f, SplashAt(point) - point.Length()),
        EffectStyle.FillingPetals => Collar(point.Length() - .6f, PetalsAt(point) - point.Length()),
        EffectStyle.FillingFrame => Frame(point),
        _ => Color.White with { A = Maths.Smooth(1, .97f, point.Length()) * Stripes(point) },
    };

    /// <summary>An uneven inner edge.</summary>
    private static Color Wash(Vector2 point, float cover)
    {
        float angle = MathF.Atan2(point.Y, point.X);
        return Wash(point, cover, .8f + .025f * MathF.Sin(angle * 5 + 1) + .02f * MathF.Sin(angle * 11));
    }

    /// <summary>A darker band lies along the rim, so that the place shows on any ground.</summary>
    /// <param name="point">The point.</param>
    /// <param name="cover">How much of the ground is covered there.</param>
    /// <param name="edge">The inner edge of the band.</param>
    private static Color Wash(Vector2 point, float cover, float edge)
    {
        float band = Maths.Smooth(edge - .012f, edge + .012f, point.Length());
        return Color.Lerp(Color.White, new Color(.66f, .6f, .68f), band) with
        {
            A = Maths.Smooth(1, .98f, point.Length()) * float.Lerp(.5f * Maths.Clamp01(cover), .72f, band),
        };
    }

    /// <summary>Strokes within a darker rim of teeth.</summary>
    private static Color Fangs(Vector2 point)
    {
        const int TEETH = 24;
        float turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * TEETH, tooth = 2 * MathF.Abs(Maths.Fraction(turn) - .5f);
        return Wash(point, Strokes(point), .87f - .2f * tooth);
    }

    /// <summary>Strokes within a darker rim of petals.</summary>
    private static Color Bloom(Vector2 point)
    {
        const int PETALS = 16;
        float aside = 2 * Maths.Fraction(MathF.Atan2(point.Y, point.X) / MathF.Tau * PETALS) - 1;
        return Wash(point, Strokes(point), .66f + .13f * MathF.Sqrt(1 - aside * aside));
    }

    /// <summary>Broad strokes of a brush, side by side.</summary>
    private static float Strokes(Vector2 point)
    {
        float across = (point.X * .5f + point.Y) * 3.2f + .12f * MathF.Sin(point.X * 5), stroke = across - MathF.Floor(across);
        return .62f + .16f * Maths.Smooth(.46f, .5f, stroke) * Maths.Smooth(1, .96f, stroke);
    }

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

    /// <summary>Gusts that whirl: white streaks with a darker edge, which taper at both ends.</summary>
    private static Color Swirl(Vector2 point)
    {
        const int ARMS = 5;
        const float LENGTH = .4f, THICK = .3f, LINE = .08f;
        float distance = point.Length(), turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * ARMS + 3.4f * distance;
        int arm = ((int)MathF.Floor(turn) % ARMS + ARMS) % ARMS;
        float middle = float.Lerp(.42f, .59f, ModelMaths.Chance(arm, 4)), along = MathF.Max(1 - MathF.Abs(distance - middle) / LENGTH, 0);
        float inside = THICK * MathF.Sqrt(along) - MathF.Abs(turn - MathF.Floor(turn) - .5f);
        var color = Color.Lerp(new Color(.38f, .62f, .66f), Color.White, Maths.Smooth(LINE / 2, LINE * 1.5f, inside));
        return color with { A = .9f * Maths.Smooth(0, LINE, inside) };
    }

    /// <summary>Wavering rings, broken here and there.</summary>
    private static float Ripples(Vector2 point)
    {
        float angle = MathF.Atan2(point.Y, point.X), distance = point.Length() + .022f * MathF.Sin(angle * 5) + .014f * MathF.Sin(angle * 9 + 2);
        float ring = distance * 4.5f, index = MathF.Floor(ring), away = MathF.Abs(ring - index - .5f);
        float gap = MathF.Sin(angle * 2 + index * 2.3f) + .45f * MathF.Sin(angle * 5 + index);
        return .56f + .44f * Maths.Smooth(.13f, .07f, away + .12f * Maths.Smooth(.1f, -.5f, gap));
    }

    /// <summary>The face of a clock, at ten to two.</summary>
    private static float Dial(Vector2 point)
    {
        float hour = MathF.Atan2(point.Y, point.X) / MathF.Tau * 12, aside = MathF.Abs(hour - MathF.Round(hour)) * MathF.Tau / 12 * point.Length();
        float marks = Maths.Smooth(.045f, .025f, aside) * Maths.Smooth(.66f, .67f, point.Length()) * Maths.Smooth(.82f, .81f, point.Length());
        return .22f + .7f * MathF.Max(marks, MathF.Max(Hand(new Vector2(-.5f, .3f), .04f), Hand(new Vector2(.3f, .22f), .055f)));

        float Hand(Vector2 end, float width) =>
            Maths.Smooth(width + .02f, width, Maths.DistanceToLine(point, Vector2.Zero, end));
    }

    private static float Stripes(Vector2 point)
    {
        float stripe = (point.X + point.Y) * 2.4f, away = MathF.Abs(stripe - MathF.Round(stripe));
        return MathF.Max(.5f + .4f * Maths.Smooth(.27f, .23f, away), Maths.Smooth(.88f, .91f, point.Length()));
    }

    /// <summary>Jagged lines that run from the middle to the rim.</summary>
    private static float Cracks(Vector2 point)
    {
        const int ARMS = 8;
        float distance = point.Length(), turns = distance * 5, kink = 2 * MathF.Abs(turns - MathF.Floor(turns) - .5f) - .5f;
        float turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * ARMS + .32f * kink;
        float aside = MathF.Abs(turn - MathF.Round(turn)) * MathF.Tau / ARMS * distance;
        return .8f + .2f * Maths.Smooth(.03f, .015f, aside) * Maths.Smooth(.1f, .2f, distance);
    }
}
