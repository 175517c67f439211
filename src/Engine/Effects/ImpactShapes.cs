namespace Ironvale.Engine;

/// <summary>Paints what weapons leave besides fire. Points are from (-1, -1) to (1, 1).</summary>
internal static class ImpactShapes
{
    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    private static readonly Color s_Core = new(1, .99f, .88f), s_Flame = new(1, .8f, .26f), s_Rim = new(.98f, .44f, .1f);

    /// <summary>A word in a frame, too blurred to be read. The ink is still wet: it has splashed, and runs down.</summary>
    public static Color Seal(Vector2 point)
    {
        const float LINE = .085f, LETTER = .23f, TALL = .2f;
        const int LETTERS = 5;
        Vector2 beyond = Vector2.Abs(point) - new Vector2(.66f, .34f);
        float rim = Vector2.Max(beyond, Vector2.Zero).Length() + MathF.Min(MathF.Max(beyond.X, beyond.Y), 0) - .1f;
        float place = point.X / LETTER + LETTERS / 2f, within = place - MathF.Floor(place);
        int letter = (int)MathF.Floor(place);
        float stem = MathF.Abs(within - .25f) * LETTER, bar = MathF.Abs(MathF.Abs(point.Y) - (ModelMaths.Chance(letter, 6) < .5f ? .14f : 0));
        float word = letter is >= 0 and < LETTERS ? MathF.Max(MathF.Min(stem, MathF.Max(bar, (within - .8f) * LETTER)), MathF.Abs(point.Y) - TALL) : 1;
        float away = MathF.Min(MathF.Abs(rim), word) - LINE / 2;

        away = MathF.Min(away, MathF.Max(MathF.Abs(point.X - .3f) - .045f, MathF.Abs(point.Y + .62f) - .2f));
        foreach (Vector3 drop in (ReadOnlySpan<Vector3>)[new(.3f, -.82f, .09f), new(.88f, .5f, .08f), new(-.84f, -.6f, .1f), new(-.5f, .7f, .07f), new(.64f, -.74f, .05f)])
            away = MathF.Min(away, Vector2.Distance(point, new Vector2(drop.X, drop.Y)) - drop.Z);
        return new Color(1, 1, 1, Maths.Smooth(EDGE / 2, -EDGE / 2, away));
    }

    /// <summary>Lightning: crooked arms from one middle, each with a branch, in a soft glow.</summary>
    public static Color Bolts(Vector2 point)
    {
        const int ARMS = 5;
        float away = point.Length() - .06f;
        for (int arm = 0; arm < ARMS; arm++)
        {
            float turn = (arm + .6f * ModelMaths.Chance(arm, 8)) * MathF.Tau / ARMS, step = float.Lerp(.2f, .3f, ModelMaths.Chance(arm, 3));
            Vector2 from = Vector2.Zero;
            for (int piece = 0; piece < 3; piece++)
            {
                float bend = (piece % 2 == 0 ? 1 : -1) * float.Lerp(.35f, .8f, ModelMaths.Chance(arm, piece + 11));
                Vector2 to = from + Way(turn + bend) * step;
                if (piece == 1)
                    Draw(from, from + Way(turn - 2.2f * bend) * step, .02f, 0);
                Draw(from, to, .045f - .015f * piece, .03f - .015f * piece);
                from = to;
            }
        }

        return ShotShapes.Hot(Maths.Smooth(.035f, 0, away), MathF.Max(Maths.Smooth(.05f, .02f, away), .5f * MathF.Pow(Maths.Clamp01(1 - away / .22f), 2)));

        static Vector2 Way(float turn) => new(MathF.Cos(turn), MathF.Sin(turn));

        void Draw(Vector2 from, Vector2 to, float thick, float thin)
        {
            float along = Maths.Clamp01(Vector2.Dot(point - from, to - from) / (to - from).LengthSquared());
            away = MathF.Min(away, Vector2.Distance(point, Vector2.Lerp(from, to, along)) - float.Lerp(thick, thin, along));
        }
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

    /// <summary>A wet splash: round lobes that have run together, with drops beside them, a soft dark edge and a glint.</summary>
    public static Color Stain(Vector2 point)
    {
        const float MELT = .06f;
        const int LOBES = 7;
        float pool = Lobe(Vector2.Zero, .46f), drop = -1;
        for (int i = 0; i < LOBES; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i + .6f * ModelMaths.Chance(i, 4)) * MathF.Tau / LOBES);
            var way = new Vector2(cosine, sine);
            pool += Lobe(way * float.Lerp(.34f, .56f, ModelMaths.Chance(i, 5)), float.Lerp(.12f, .22f, ModelMaths.Chance(i, 6)));
            if (i % 3 == 0)
                drop = MathF.Max(drop, .08f - Vector2.Distance(point, way * .86f));
        }

        float depth = MathF.Max(MELT * MathF.Log(pool), drop);
        Vector2 shine = (point - new Vector2(-.16f, .2f)) / new Vector2(.24f, .1f);
        return ShotShapes.Inked(Maths.Smooth(1, .5f, shine.Length()), .6f * Maths.Smooth(.13f, .02f, depth), Maths.Smooth(0, EDGE * 1.4f, depth));

        float Lobe(Vector2 middle, float radius) => MathF.Exp((radius - Vector2.Distance(point, middle)) / MELT);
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
}
