namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How opaque the glow is around what glows.</summary>
    private const float GLOW = .42f;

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

    public static Color Beam(Vector2 point)
    {
        const float CORE = .17f, BODY = .4f;
        float away = MathF.Abs(point.Y);
        return Hot(Maths.Smooth(CORE + .1f, CORE, away), MathF.Max(Maths.Smooth(BODY + .08f, BODY, away) * .9f, GLOW * MathF.Pow(1 - away, 1.4f)));
    }

    internal static Color Hot(float heat, float opacity) => new(Maths.Clamp01(heat), 0, 0, Maths.Clamp01(opacity));

    /// <summary>The same with a dark edge.</summary>
    internal static Color Inked(float heat, float edge, float opacity) => Hot(heat, opacity) with { G = INK * edge };
}
