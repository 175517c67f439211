namespace Ironvale.Engine;

/// <summary>Paints what weapons leave besides fire. Points are from (-1, -1) to (1, 1).</summary>
internal static class ImpactShapes
{
    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    private static readonly Color s_Core = new(1, .99f, .88f), s_Flame = new(1, .8f, .26f), s_Rim = new(.98f, .44f, .1f);

    /// <summary>The hottest place of a burst.</summary>
    private static readonly Vector2 s_Heart = new(-.04f, .06f);

    private static readonly Billows s_Burst = MakeBurst();

    /// <summary>The print of a round stamp: a cross in a ring, bold enough to be told when small. The rubber has pressed unevenly.</summary>
    public static Color Seal(Vector2 point)
    {
        const float RING = .83f, HALF_WIDTH = .11f;
        float ring = MathF.Abs(point.Length() - RING) - HALF_WIDTH;
        float along = MathF.Abs(point.X + point.Y), across = MathF.Abs(point.X - point.Y);
        float cross = MathF.Max(MathF.Min(along, across) - .2f, MathF.Max(along, across) - .72f);
        float pressure = .86f + .14f * MathF.Sin(7 * point.X + 3 * point.Y) * MathF.Sin(6 * point.Y - 4 * point.X);
        return new Color(1, 1, 1, pressure * Maths.Smooth(EDGE / 2, -EDGE / 2, MathF.Min(ring, cross)));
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
                    Draw(from, from + Way(turn - 2.2f * bend) * step, .012f, 0);
                Draw(from, to, .03f - .01f * piece, .02f - .01f * piece);
                from = to;
            }
        }

        return ShotShapes.Hot(
            Maths.Smooth(.025f, 0, away), MathF.Max(Maths.Smooth(.055f, .025f, away), .4f * MathF.Pow(Maths.Clamp01(1 - away / .22f), 2)));

        void Draw(Vector2 from, Vector2 to, float thick, float thin)
        {
            float along = Maths.Clamp01(Vector2.Dot(point - from, to - from) / (to - from).LengthSquared());
            away = MathF.Min(away, Vector2.Distance(point, Vector2.Lerp(from, to, along)) - float.Lerp(thick, thin, along));
        }
    }

    /// <summary>
    /// An arc that begins and ends in the middle, pointed at both ends, which a blade has drawn towards the top. Its outer edge is a white-hot line.
    /// Within it lies a thin veil, which shows what is behind.
    /// </summary>
    public static Color Gash(Vector2 point)
    {
        const float BOW = .85f, THICK = .52f, LINE = .17f, VEIL = .7f;
        float along = (point.Y + 1) / 2, taper = MathF.Pow(4 * along * (1 - along), .8f) * float.Lerp(.45f, 1, along);
        float within = 4 * BOW * along * (1 - along) + point.X, line = LINE * taper + .008f;
        float core = Maths.Smooth(0, EDGE, within) * Maths.Smooth(line + EDGE, line, within) * Maths.Smooth(0, .3f, along) * Maths.Smooth(1, .97f, along);
        float veil = Maths.Smooth(0, EDGE, within) * MathF.Pow(Maths.Clamp01(1 - within / MathF.Max(THICK * taper, EDGE / 2)), 1.1f);
        return ShotShapes.Hot(core, MathF.Max(core, VEIL * veil * Maths.Smooth(.05f, .5f, along)));
    }

    /// <summary>A crescent, pointed at both ends, which a blade has drawn towards the top. It is white-hot along its outer edge.</summary>
    public static Color Slash(Vector2 point)
    {
        const float ENDS = .62f, BOW = 1.5f, THICKEST = .62f, THICK = .5f, INKED = .05f;
        float along = (point.Y + 1) / 2, taper = MathF.Pow(Maths.Clamp01(along < THICKEST ? along / THICKEST : (1 - along) / (1 - THICKEST)), .8f);
        float within = point.X - ENDS + 4 * BOW * along * (1 - along), depth = MathF.Min(within, THICK * taper - within);
        float heat = Maths.Smooth(.85f, .35f, within / MathF.Max(THICK * taper, EDGE));
        return ShotShapes.Inked(heat, .8f * Maths.Smooth(INKED, 0, depth), Maths.Smooth(0, INKED, depth));
    }

    /// <summary>Three narrow streaks of uneven length that fly off a bright spark on top, as a shot glances off.</summary>
    public static Color Ricochet(Vector2 point)
    {
        const float START = .84f, GAP = .2f, THICKEST = .45f, HALF = .165f, INKED = .045f;
        var at = new Vector2(point.X, START - point.Y);
        float depth = .15f - at.Length(), heat = 1;
        AddStreak(.05f, 1.78f, 1);
        AddStreak(-.5f, 1.3f, .85f);
        AddStreak(.6f, 1, .75f);
        return ShotShapes.Inked(heat * Maths.Smooth(.02f, .07f, depth), .8f * Maths.Smooth(INKED, 0, depth), Maths.Smooth(0, INKED, depth));

        void AddStreak(float turn, float end, float strength)
        {
            (float sine, float cosine) = MathF.SinCos(turn);
            float along = (at.X * sine + at.Y * cosine - GAP) / (end - GAP), away = MathF.Abs(at.X * cosine - at.Y * sine);
            float half = HALF * strength * Maths.Clamp01(MathF.Min(along / THICKEST, (1 - along) / (1 - THICKEST)));
            if (half - away > depth)
                (depth, heat) = (half - away, Maths.Smooth(1, .4f, along));
        }
    }

    /// <summary>A small fireball of a few large lumps and pointed flames: white-hot in its middle, and dark in its creases and at its torn rim.</summary>
    public static Color Impact(Vector2 point)
    {
        const float ROUND = .8f, RIM = .1f;
        (float light, float depth, _) = s_Burst.At(point, Vector3.Normalize(new Vector3(point, ROUND)));
        float heat = 1.05f - 1.35f * Vector2.Distance(point, s_Heart) + 2.1f * (light - .66f) - .6f * Maths.Smooth(.45f, 0, depth);
        float glow = MathF.Pow(Maths.Clamp01(1 - point.Length()), 2);
        return ShotShapes.Inked(Maths.Smooth(.15f, 1.1f, heat), Maths.Smooth(.2f, -.4f, heat), MathF.Max(Maths.Smooth(0, RIM, depth), .35f * glow));
    }

    /// <summary>Thin spikes of uneven length around a small white core, so that one sees whoever stands behind them.</summary>
    public static Color Flash(Vector2 point)
    {
        const int SPIKES = 9;
        const float CORE = .15f, HALF = .1f;
        float away = point.Length(), depth = CORE * 1.5f - away;
        for (int i = 0; i < SPIKES; i++)
        {
            Vector2 way = Way((i + .5f * ModelMaths.Chance(i, 41)) * MathF.Tau / SPIKES);
            float length = i % 2 == 0 ? float.Lerp(.8f, .98f, ModelMaths.Chance(i, 42)) : float.Lerp(.42f, .62f, ModelMaths.Chance(i, 43));
            float along = Vector2.Dot(point, way) / length, aside = MathF.Abs(point.X * way.Y - point.Y * way.X);
            if (along is > 0 and < 1)
                depth = MathF.Max(depth, HALF * (1 - along) - aside);
        }

        float heat = MathF.Max(Maths.Smooth(CORE * 1.5f, CORE, away), Maths.Smooth(.03f, .07f, depth) * Maths.Smooth(.6f, .2f, away));
        return ShotShapes.Hot(heat, MathF.Max(Maths.Smooth(-.01f, .025f, depth), .3f * MathF.Pow(Maths.Clamp01(1 - away / .7f), 2)));
    }

    /// <summary>Points of uneven length around a white-hot middle.</summary>
    public static Color Contact(Vector2 point)
    {
        const int POINTS = 8;
        float rim = EffectMaterials.Outline(point, POINTS * 2, static i => i % 2 == 0 ? float.Lerp(.7f, .98f, ModelMaths.Chance(i, 14)) : .4f);
        float depth = (rim - point.Length()) * .5f;
        return Outlined(depth, Maths.Smooth(.05f, .14f, depth));
    }

    /// <summary>A wet splash: a pool with fingers of uneven length, some of which have thrown off a drop, a soft dark edge and a glint.</summary>
    public static Color Stain(Vector2 point)
    {
        const float MELT = .045f;
        const int FINGERS = 8;
        float pool = Lobe(new Vector2(-.04f, -.03f), .4f), drop = -1;
        for (int i = 0; i < FINGERS; i++)
        {
            Vector2 way = Way((i + .7f * ModelMaths.Chance(i, 4)) * MathF.Tau / FINGERS);
            float reach = i % 3 == 0 ? float.Lerp(.6f, .7f, ModelMaths.Chance(i, 5)) : float.Lerp(.36f, .5f, ModelMaths.Chance(i, 5));
            float thick = float.Lerp(.07f, .13f, ModelMaths.Chance(i, 6));
            pool += Lobe(way * reach, thick) + Lobe(way * (reach * .72f), thick * .8f);
            if (i % 3 == 1)
                drop = MathF.Max(drop, .09f - Vector2.Distance(point, way * .82f));
        }

        float depth = MathF.Max(MELT * MathF.Log(pool), drop);
        Vector2 shine = (point - new Vector2(-.14f, .17f)) / new Vector2(.2f, .08f);
        return ShotShapes.Inked(Maths.Smooth(1, .5f, shine.Length()), .6f * Maths.Smooth(.13f, .02f, depth), Maths.Smooth(0, EDGE * 1.4f, depth));

        float Lobe(Vector2 middle, float radius) => MathF.Exp((radius - Vector2.Distance(point, middle)) / MELT);
    }

    /// <summary>
    /// A drop of a liquid with its head on top, whose tail is about to tear into smaller ones. The light comes from the right. It is drawn out along its way,
    /// which is why it is so short here.
    /// </summary>
    public static Color Drop(Vector2 point)
    {
        const float HEAD = .3f, HALF = .7f, NECKS = 10;
        float back = Maths.Clamp01((HEAD - point.Y) / (1 + HEAD)), before = Maths.Clamp01((point.Y - HEAD) / (.94f - HEAD));
        float half = HALF * (back > 0 ? MathF.Pow(1 - back, 1.3f) * (1 + .45f * back * MathF.Sin(NECKS * back)) : MathF.Sqrt(1 - before * before));
        float side = point.X + .12f * MathF.Sin(4 * back), share = side / MathF.Max(half, EDGE);
        float shade = .4f * Maths.Smooth(.3f, -.8f, share) + .45f * Maths.Smooth(.6f, .95f, MathF.Abs(share));
        float glint = Maths.Smooth(1, .4f, ((point - new Vector2(.24f, .36f)) / new Vector2(.2f, .26f)).Length());
        return ShotShapes.Inked(MathF.Max(glint, .34f * Maths.Smooth(-.1f, .6f, share)), shade * (1 - glint), Maths.Smooth(0, 2 * EDGE, half - MathF.Abs(side)));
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

    /// <summary>A burning lump, behind which puffs of smoke get smaller. It is three times as long as wide.</summary>
    public static Color Brand(Vector2 point)
    {
        const int PUFFS = 7;
        const float LENGTH = 3, HEAD = .62f, GAP = .74f;
        var at = new Vector2(point.X, (1 - point.Y) * LENGTH - HEAD);
        float depth = 0, light = 0;
        for (int i = 0; i < PUFFS; i++)
        {
            float radius = HEAD * (1 - .11f * i);
            Vector2 away = (at - new Vector2(.16f * MathF.Sin(i * 2.4f) * MathF.Min(i, 2), i * GAP)) / radius;
            if (1 - away.Length() > depth)
                (depth, light) = (1 - away.Length(), .5f - .5f * away.X);
        }

        float back = at.Y / (LENGTH * 2), heat = 1.15f - 4.2f * back - .5f * MathF.Abs(at.X);
        Color smoke = Color.Lerp(new Color(.34f, .30f, .32f), new Color(.68f, .61f, .57f), Maths.Smooth(.35f, .65f, light));
        Color fire = Color.Lerp(Color.Lerp(s_Rim, s_Flame, Maths.Smooth(.1f, .4f, heat)), s_Core, Maths.Smooth(.6f, .95f, heat));
        return Color.Lerp(smoke, fire, Maths.Smooth(-.25f, .1f, heat)) with { A = Maths.Smooth(0, .2f, depth) * Maths.Smooth(1, .35f, back) };
    }

    private static Billows MakeBurst()
    {
        const int LUMPS = 4, FLAMES = 6, FLAME = 14;
        var burst = new Billows(new Vector3(-.5f, .72f, .4f), .06f, .12f);
        AddLump(burst, s_Heart, .4f, 0);
        for (int i = 1; i <= LUMPS; i++)
            AddLump(burst, Way((i + .5f * ModelMaths.Chance(i, 21)) * MathF.Tau / LUMPS) * .36f, float.Lerp(.24f, .36f, ModelMaths.Chance(i, 23)), i);
        for (int i = 0; i < FLAMES * FLAME; i++)
        {
            int flame = i / FLAME;
            float along = (i % FLAME + 1f) / FLAME, turn = (flame + .7f * ModelMaths.Chance(flame, 26) + .25f * along * along) * MathF.Tau / FLAMES;
            float away = float.Lerp(.3f, float.Lerp(.7f, .9f, ModelMaths.Chance(flame, 27)), along);
            burst.Add(new Vector3(Way(turn) * away, 0), .26f - .24f * along);
        }

        return burst;
    }

    /// <summary>Adds a lump whose surface smaller ones break up.</summary>
    private static void AddLump(Billows burst, Vector2 middle, float size, int index)
    {
        const int KNOBS = 6;
        burst.Add(new Vector3(middle, 0), size);
        for (int i = 0; i < KNOBS; i++)
        {
            float chance = ModelMaths.Chance(index * KNOBS + i, 24), away = size * (i % 3 == 0 ? .35f : .75f);
            Vector2 seat = middle + Way((i + chance) * MathF.Tau / KNOBS) * away;
            burst.Add(new Vector3(seat, MathF.Sqrt(size * size - away * away)), size * float.Lerp(.4f, .66f, chance));
        }
    }

    private static Vector2 Way(float turn) => new(MathF.Cos(turn), MathF.Sin(turn));

    /// <param name="depth">How far within its edge a point lies.</param>
    private static Color Outlined(float depth, float heat) =>
        ShotShapes.Inked(heat, .45f * Maths.Smooth(.1f, .02f, depth), Maths.Smooth(0, 2 * EDGE, depth));
}
