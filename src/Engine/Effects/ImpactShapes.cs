namespace Ironvale.Engine;

/// <summary>Paints what weapons leave besides fire. Points are from (-1, -1) to (1, 1).</summary>
internal static class ImpactShapes
{
    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    private static readonly Color s_Core = new(1, .99f, .88f), s_Flame = new(1, .8f, .26f), s_Rim = new(.98f, .44f, .1f);

    /// <summary>The firm's chevrons, which the ink left out.</summary>
    public static Color Seal(Vector2 point)
    {
        const float CORNER = .22f, FRAME = .1f, GAP = .08f, LINE = .105f;
        Vector2 side = Vector2.Abs(point), beyond = side - new Vector2(.95f - CORNER);
        float inside = CORNER - Vector2.Max(beyond, Vector2.Zero).Length() - MathF.Min(MathF.Max(beyond.X, beyond.Y), 0);
        float peak = point.Y + .75f * side.X, away = MathF.Min(MathF.Abs(peak - .5f), MathF.Abs(peak + .02f));
        float chevrons = Maths.Smooth(LINE + EDGE, LINE, away) * Maths.Smooth(.6f, .55f, side.X);
        float gap = Maths.Smooth(FRAME, FRAME + EDGE, inside) * Maths.Smooth(FRAME + GAP + EDGE, FRAME + GAP, inside);
        return Grey(1, Maths.Smooth(0, EDGE, inside) * (1 - MathF.Max(chevrons, gap)));
    }

    /// <summary>Crooked lines from one middle.</summary>
    public static Color Bolts(Vector2 point)
    {
        const int ARMS = 6;
        float away = point.Length() - .12f;
        for (int arm = 0; arm < ARMS; arm++)
        {
            float length = float.Lerp(.6f, .95f, ModelMaths.Chance(arm, 3));
            (float sine, float cosine) = MathF.SinCos((arm + .6f * ModelMaths.Chance(arm, 8)) * MathF.Tau / ARMS);
            float along = (point.X * cosine + point.Y * sine) / length, aside = point.Y * cosine - point.X * sine;
            float turns = along * 2.4f + ModelMaths.Chance(arm, 5);
            float kink = .1f * (4 * MathF.Abs(turns - MathF.Floor(turns) - .5f) - 1) * Maths.Clamp01(along * 4);
            if (along is > 0 and < 1)
                away = MathF.Min(away, MathF.Abs(aside - kink) - .07f * (1 - along));
        }

        return ShotShapes.Hot(Maths.Smooth(.03f, 0, away), Maths.Smooth(.08f, .05f, away));
    }

    /// <summary>An arc that begins and ends in the middle, thickest shortly before its end, which is on top. Its outer edge is white-hot.</summary>
    public static Color Gash(Vector2 point)
    {
        const float BOW = .85f, THICK = .85f;
        float along = (point.Y + 1) / 2, outer = 4 * BOW * along * (1 - along);
        float thick = THICK * MathF.Pow(along, 1.3f) * MathF.Sqrt(MathF.Max(1 - along, 0)) * 2.2f;
        float depth = (outer + point.X) / MathF.Max(thick, EDGE / 2);
        return ShotShapes.Hot(Maths.Smooth(.8f, .45f, depth), Maths.Smooth(0, .1f, depth) * Maths.Smooth(1, .85f, depth));
    }

    /// <summary>A ray that is white-hot and thick near its start, which is on top, and bends as it runs out to its tip.</summary>
    public static Color Strike(Vector2 point)
    {
        const float THICKEST = .22f, BEND = .2f;
        float along = (1 - point.Y) / 2, left = Maths.Clamp01((1 - along) / (1 - THICKEST));
        float half = .8f * MathF.Sqrt(Maths.Clamp01(along / THICKEST)) * MathF.Pow(left, 1.5f);
        float share = MathF.Abs(point.X - BEND * MathF.Sin(along * 5) * along) / MathF.Max(half, EDGE / 2);
        return ShotShapes.Hot(Maths.Smooth(1.05f, .35f, share + .6f * along), Maths.Smooth(1, .8f, share));
    }

    /// <summary>A splash that runs out into drops, with a dark edge.</summary>
    public static Color Stain(Vector2 point)
    {
        const int DROPS = 9;
        float turn = (MathF.Atan2(point.Y, point.X) / MathF.Tau + 1) * DROPS, drop = MathF.Abs(turn - MathF.Floor(turn) - .5f) * 2;
        float reach = float.Lerp(.66f, .97f, ModelMaths.Chance((int)turn % DROPS, 4)), rim = float.Lerp(reach, .52f, Maths.Smooth(.1f, .9f, drop));
        float depth = rim - point.Length();
        return ShotShapes.Inked(0, Maths.Smooth(.13f, .08f, depth), Maths.Smooth(0, EDGE, depth));
    }

    /// <summary>White-hot at its head, which is on top, and cooler towards its rim and its end.</summary>
    public static Color Spark(Vector2 point)
    {
        const float HEAD = .78f;
        float along = (point.Y + 1) / 2, round = MathF.Max(along - HEAD, 0) / (1 - HEAD);
        float width = MathF.Pow(MathF.Min(along / HEAD, 1), .8f) * MathF.Sqrt(MathF.Max(1 - round * round, 0));
        float share = MathF.Abs(point.X) / MathF.Max(width, EDGE / 2), heat = along * 1.3f - share;
        Color color = Color.Lerp(Color.Lerp(s_Rim, s_Flame, Maths.Smooth(-.25f, .25f, heat)), s_Core, Maths.Smooth(.35f, .7f, heat));
        return color with { A = Maths.Smooth(1, .8f, share) };
    }

    private static Color Grey(float light, float opacity) => new(light, light, light, Maths.Clamp01(opacity));
}
