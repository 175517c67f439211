namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How dark the edges of hits are.</summary>
    private const float INK = .72f;

    /// <summary>Where a <see cref="Comet"/> has its head, as a share of the texture's length.</summary>
    internal const float COMET_HEAD = .12f;

    /// <summary>
    /// One stroke of light, white-hot within its round head, which tapers behind that. What flies is at the start of the texture, which is several times as
    /// long as wide.
    /// </summary>
    public static Color Comet(Vector2 point)
    {
        const float BROADEST = .58f, SOFT = .09f;
        float along = ((point.X + 1) / 2 - COMET_HEAD) / (1 - COMET_HEAD), left = Maths.Clamp01(1 - along), away = MathF.Abs(point.Y);
        float before = MathF.Max(-along, 0) * (1 - COMET_HEAD) / COMET_HEAD, half = BROADEST * left * MathF.Sqrt(MathF.Max(1 - before * before, 0));
        float glow = .2f * MathF.Pow(1 - away, 2) * left * (1 - before), body = Maths.Smooth(half + SOFT, half - SOFT, away) * Maths.Smooth(0, SOFT, half);
        return Hot(Maths.Smooth(.7f, .35f, away / MathF.Max(half, SOFT)) * Maths.Smooth(.4f, .85f, left), MathF.Max(body * MathF.Sqrt(left), glow));
    }

    /// <summary>
    /// Its middle column is that of ribbons. Light shows all of it, again and again: a drop that runs along a core, and two strokes that wind around it.
    /// </summary>
    public static Color Beam(Vector2 point)
    {
        const float CORE = .13f, BODY = .3f, HEAD = .72f, WINDING = .58f, STROKE = .07f;
        float away = MathF.Abs(point.Y), place = (point.X + 1) / 2, drop = Maths.Smooth(0, HEAD, place) * Maths.Smooth(1, HEAD, place);
        float thickness = float.Lerp(.45f, 1.4f, drop), winding = WINDING * MathF.Sin(MathF.PI * point.X), turned = .05f * MathF.Cos(MathF.PI * point.X);

        // Each stroke is broad before the core and thin behind it.
        float toStroke = MathF.Min(MathF.Abs(point.Y - winding) - turned, MathF.Abs(point.Y + winding) + turned) - STROKE;
        float stroke = Maths.Smooth(.05f, -.03f, toStroke), body = Maths.Smooth(BODY * thickness + .08f, BODY * thickness, away) * .95f;
        float glow = .5f * MathF.Pow(1 - away, 1.5f) * float.Lerp(.65f, 1, drop), heat = Maths.Smooth(CORE * thickness + .09f, CORE * thickness, away);
        return Hot(MathF.Max(heat, .25f * stroke), MathF.Max(MathF.Max(body, glow), .85f * stroke));
    }

    internal static Color Hot(float heat, float opacity) => new(Maths.Clamp01(heat), 0, 0, Maths.Clamp01(opacity));

    /// <summary>The same with a dark edge.</summary>
    internal static Color Inked(float heat, float edge, float opacity) => Hot(heat, opacity) with { G = INK * edge };
}
