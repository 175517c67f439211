namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How opaque the glow is around what glows.</summary>
    private const float GLOW = .42f;

    /// <summary>Its head is at the start of the texture.</summary>
    public static Color Comet(Vector2 point)
    {
        const float HEAD = .16f, WIDEST = .42f, WHOLE = .5f, SHARDS = 4.5f;
        float along = (point.X + 1) / 2, round = MathF.Max(HEAD - along, 0) / HEAD, left = MathF.Min((1 - along) / (1 - HEAD), 1);
        float width = WIDEST * MathF.Sqrt(MathF.Max(1 - round * round, 0)) * MathF.Pow(left, 1.1f);

        // From its middle on, slanting gaps widen until only splinters are left.
        float shard = (along + .06f * point.Y / WIDEST) * SHARDS, gap = MathF.Abs(shard - MathF.Round(shard)) / SHARDS;
        float torn = Maths.Smooth(WHOLE, 1, along) * .085f, body = Maths.Smooth(0, .02f, gap - torn);
        body = along < WHOLE ? 1 : body;
        float share = MathF.Abs(point.Y) / MathF.Max(width, .02f);
        float around = new Vector2(MathF.Max(HEAD - along, 0) / HEAD, point.Y / MathF.Max(.2f + .8f * left, .1f)).Length();
        float glow = GLOW * MathF.Pow(MathF.Max(1 - around * around, 0), 1.5f) * left;
        return Hot(Maths.Smooth(.75f, .4f, share) * Maths.Smooth(.75f, .3f, along), MathF.Max(Maths.Smooth(1.1f, .9f, share) * body, glow));
    }

    public static Color Beam(Vector2 point)
    {
        const float CORE = .17f, BODY = .4f;
        float away = MathF.Abs(point.Y);
        return Hot(Maths.Smooth(CORE + .1f, CORE, away), MathF.Max(Maths.Smooth(BODY + .08f, BODY, away) * .9f, GLOW * MathF.Pow(1 - away, 1.4f)));
    }

    internal static Color Hot(float heat, float opacity) => new(Maths.Clamp01(heat), 0, 0, Maths.Clamp01(opacity));
}
