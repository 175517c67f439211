namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How dark the edges of hits are.</summary>
    private const float INK = .72f;

    /// <summary>
    /// What flies is at the start of the texture, which is four times as long as wide. Its tail is hot at first and runs out to a point. Its edge is crisp,
    /// or a red one would be a pink blot.
    /// </summary>
    public static Color Comet(Vector2 point)
    {
        const float LENGTH = 4.2f, WIDTH = 1.1f, AHEAD = .5f, THICK = .3f;
        Vector2 place = new((point.X + 1) / 2 * LENGTH - AHEAD, MathF.Abs(point.Y) * WIDTH / 2);
        float left = Maths.Clamp01(1 - place.X / (LENGTH - AHEAD)), half = THICK * MathF.Pow(left, .8f) * Maths.Smooth(-.25f, .25f, place.X);
        float across = place.Y / MathF.Max(half, .02f);
        return Hot(Maths.Smooth(.55f, .3f, across) * Maths.Smooth(.62f, .9f, left), Maths.Smooth(1, .75f, across) * Maths.Smooth(0, .5f, left));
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
