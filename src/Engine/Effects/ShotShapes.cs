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
    /// Its middle column is that of ribbons. Light shows all of it, again and again: a bright drop that runs along a thin core and drags a tail, within a
    /// wide glow, and streaks that it sheds.
    /// </summary>
    public static Color Beam(Vector2 point)
    {
        const float HEAD = .76f, SWAY = .07f;
        float place = (point.X + 1) / 2, drop = MathF.Pow(Maths.Smooth(0, HEAD, place), 2) * Maths.Smooth(1, HEAD, place);
        float away = MathF.Abs(point.Y + SWAY * MathF.Sin(MathF.Tau * place)), core = float.Lerp(.05f, .17f, drop), body = float.Lerp(.17f, .44f, drop);
        float heat = Maths.Smooth(core + .1f, core - .02f, away), streak = MathF.Max(Streak(.3f, .46f), MathF.Max(Streak(.52f, -.58f), Streak(.12f, -.36f)));
        float glow = .75f * MathF.Pow(Maths.Clamp01(1 - away), 2) * float.Lerp(.6f, 1, drop);
        return Hot(MathF.Max(heat, .5f * streak), MathF.Max(MathF.Max(Maths.Smooth(body + .12f, body, away) * .95f, glow), streak));

        float Streak(float middle, float aside)
        {
            Vector2 off = (new Vector2(place, point.Y) - new Vector2(middle, aside)) / new Vector2(.11f, .07f);
            return Maths.Smooth(1, .5f, off.Length());
        }
    }

    internal static Color Hot(float heat, float opacity) => new(Maths.Clamp01(heat), 0, 0, Maths.Clamp01(opacity));

    /// <summary>The same with a dark edge.</summary>
    internal static Color Inked(float heat, float edge, float opacity) => Hot(heat, opacity) with { G = INK * edge };
}
