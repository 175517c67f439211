namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How opaque the glow is around what glows.</summary>
    private const float GLOW = .42f;

    /// <summary>Its head is at the start of the texture. It is hot in its first third and of its own colour from there on.</summary>
    public static Color Comet(Vector2 point)
    {
        const float HEAD = .1f, WIDEST = .42f, HOT = .36f, EDGE = .14f;
        float along = (point.X + 1) / 2, round = MathF.Max(HEAD - along, 0) / HEAD, left = MathF.Min((1 - along) / (1 - HEAD), 1);
        float width = WIDEST * MathF.Sqrt(MathF.Max(1 - round * round, 0)) * MathF.Pow(left, .8f);
        float share = MathF.Abs(point.Y) / MathF.Max(width, .02f);
        float core = .48f * (1 - along / HOT), heat = Maths.Smooth(core + EDGE, core, share) * Maths.Smooth(HOT, HOT - .1f, along);
        return Hot(heat, Maths.Smooth(1 + EDGE, 1 - EDGE, share));
    }

    public static Color Beam(Vector2 point)
    {
        const float CORE = .17f, BODY = .4f;
        float away = MathF.Abs(point.Y);
        return Hot(Maths.Smooth(CORE + .1f, CORE, away), MathF.Max(Maths.Smooth(BODY + .08f, BODY, away) * .9f, GLOW * MathF.Pow(1 - away, 1.4f)));
    }

    internal static Color Hot(float heat, float opacity) => new(Maths.Clamp01(heat), 0, 0, Maths.Clamp01(opacity));
}
