namespace Ironvale.Engine;

/// <summary>Paints what lies within an area, faint enough for those who fight on it. Points are from (-1, -1) to (1, 1).</summary>
internal static class FillingShapes
{
    public static Color Paint(EffectStyle style, Vector2 point) => Color.White with
    {
        A = Maths.Clamp01(Maths.Smooth(1, .97f, point.Length()) * style switch
        {
            EffectStyle.FillingSwirl => Swirl(point),
            EffectStyle.FillingRipples => Ripples(point),
            EffectStyle.FillingDial => Dial(point),
            EffectStyle.FillingCracks => Cracks(point),
            _ => Stripes(point),
        }),
    };

    /// <summary>Curved streaks that taper.</summary>
    private static float Swirl(Vector2 point)
    {
        const int ARMS = 7;
        float distance = point.Length(), turn = MathF.Atan2(point.Y, point.X) / MathF.Tau * ARMS + 2.4f * distance;
        int arm = ((int)MathF.Floor(turn) % ARMS + ARMS) % ARMS;
        float middle = float.Lerp(.45f, .8f, ModelMaths.Chance(arm, 4)), along = MathF.Max(1 - MathF.Abs(distance - middle) / .3f, 0);
        return .3f + .55f * Maths.Smooth(.3f * along, .3f * along - .06f, MathF.Abs(turn - MathF.Floor(turn) - .5f)) * MathF.Sign(along);
    }

    /// <summary>Wavering rings, broken here and there.</summary>
    private static float Ripples(Vector2 point)
    {
        float angle = MathF.Atan2(point.Y, point.X), distance = point.Length() + .022f * MathF.Sin(angle * 5) + .014f * MathF.Sin(angle * 9 + 2);
        float ring = distance * 4.5f, index = MathF.Floor(ring), away = MathF.Abs(ring - index - .5f);
        float gap = MathF.Sin(angle * 2 + index * 2.3f) + .45f * MathF.Sin(angle * 5 + index);
        return .36f + .54f * Maths.Smooth(.13f, .07f, away + .12f * Maths.Smooth(.1f, -.5f, gap));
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
        return .45f + .55f * Maths.Smooth(.03f, .015f, aside) * Maths.Smooth(.1f, .2f, distance);
    }
}
