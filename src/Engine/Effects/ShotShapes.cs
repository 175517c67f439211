namespace Ironvale.Engine;

/// <summary>Paints what flies. The red channel is heat, which burns a color to white. Points are from (-1, -1) to (1, 1).</summary>
internal static class ShotShapes
{
    /// <summary>How dark the edges of hits are.</summary>
    private const float INK = .72f;

    /// <summary>Where a <see cref="Comet"/> has its head, as a share of the texture's length.</summary>
    internal const float COMET_HEAD = .12f;

    /// <summary>
    /// A white-hot core with a round head, in a thin veil that tears into strands of uneven length. What flies is at the start of the texture, which is
    /// several times as long as wide.
    /// </summary>
    public static Color Comet(Vector2 point)
    {
        const float CORE = .19f, VEIL = .8f, SOFT = .09f;
        const int STRANDS = 7;
        float along = ((point.X + 1) / 2 - COMET_HEAD) / (1 - COMET_HEAD), left = Maths.Clamp01(1 - along), away = MathF.Abs(point.Y);
        float before = MathF.Max(-along, 0) * (1 - COMET_HEAD) / COMET_HEAD, round = MathF.Sqrt(MathF.Max(1 - before * before, 0));
        float core = CORE * left * round;
        float heat = Maths.Smooth(core + SOFT, core - SOFT / 2, away) * Maths.Smooth(0, SOFT / 2, core) * Maths.Smooth(0, .5f, left);
        float place = (point.Y + 1) / 2 * STRANDS, gap = MathF.Abs(2 * (place - MathF.Floor(place)) - 1);
        float end = float.Lerp(.55f, 1, ModelMaths.Chance((int)place, 31)) - .45f * gap * gap;
        float veil = Maths.Smooth(1, .5f, away / MathF.Max(VEIL * MathF.Pow(left, .35f) * round, SOFT / 2)) * Maths.Smooth(end, end - .4f, along);
        return Hot(heat, MathF.Max(heat, .72f * veil * float.Lerp(.5f, 1, left)));
    }

    /// <summary>A white-hot lump with a round head and a firm dark edge, which narrows a little towards its back. The texture is twice as long as wide.</summary>
    public static Color Ember(Vector2 point)
    {
        const float HEAD = .84f, BACK = .44f, FRONT = -1.1f, LENGTH = 2.6f, LINE = .17f, SOFT = .08f;
        var at = new Vector2(point.X * 2, point.Y);
        float along = Maths.Clamp01((at.X - FRONT) / LENGTH), depth = float.Lerp(HEAD, BACK, along) - Vector2.Distance(at, new Vector2(FRONT + LENGTH * along, 0));
        return Inked(Maths.Smooth(LINE + SOFT, .55f, depth), Maths.Smooth(LINE + SOFT, LINE - SOFT, depth), Maths.Smooth(0, SOFT, depth));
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
