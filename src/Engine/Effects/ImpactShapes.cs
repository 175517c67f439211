namespace Ironvale.Engine;

/// <summary>
/// Paints what tells weapons apart where they hit. Points are from (-1, -1) to (1, 1). The red channel of what is hot is its heat, which burns
/// the colour of whoever struck to white; the green one tells where fire takes the place of that colour.
/// </summary>
internal static class ImpactShapes
{
    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    private static readonly Color s_Core = new(1, .99f, .88f), s_Flame = new(1, .8f, .26f), s_Rim = new(.98f, .44f, .1f);

    /// <summary>Its spike points back to whoever shot, and so do the chips.</summary>
    public static Color Strike(Vector2 point)
    {
        const float MIDDLE = .42f, WIDEST = .22f;
        Vector2 way = point - new Vector2(0, MIDDLE);
        float left = 1 + way.Y / (1 + MIDDLE), spike = left is > 0 and <= 1 ? MathF.Abs(way.X) / MathF.Max(WIDEST * left, EDGE / 2) : 2;
        float flare = way.Length() / EffectMaterials.Outline(way, 8, static i => i % 2 == 1 ? .22f : .52f);
        float chips = way.Y < .1f ? Lines(way, 9, .42f, .92f, .1f) : 2;
        return Mark(MathF.Min(spike, flare), chips);
    }

    public static Color Blow(Vector2 point)
    {
        float star = point.Length() / EffectMaterials.Outline(point, 20, static i => i % 2 == 1 ? .4f : i % 4 == 0 ? .86f : .6f);
        return Mark(star, Lines(point, 10, .6f, 1, .07f));
    }

    public static Color Pop(Vector2 point)
    {
        const int DROPS = 9;
        float bump = MathF.Cos(MathF.Atan2(point.X, -point.Y) * DROPS);
        return Mark(point.Length() / (.56f + .07f * bump), Lines(point, DROPS, .68f, 1, .12f));
    }

    /// <summary>Three tongues of fire.</summary>
    public static Color Spray(Vector2 point)
    {
        const float SPREAD = .5f, CORE = .6f;
        ReadOnlySpan<float> tips = [.66f, 1, .74f];
        Vector2 way = new Vector2(point.X, 1 - point.Y) / 2;
        float place = (MathF.Atan2(way.X, way.Y) / SPREAD + 1) / 2 * tips.Length;
        if (place < 0 || place >= tips.Length)
            return Color.Clear;
        float aside = MathF.Abs(place % 1 - .5f) * 2, reach = float.Lerp(tips[(int)place], .42f, aside), share = way.Length() / reach;
        return ShotShapes.Hot(Maths.Smooth(CORE + EDGE, CORE, share + .3f * aside), Maths.Smooth(1, 1 - 2 * EDGE, share));
    }

    /// <summary>Its edge is bright where the blade is, and the air behind it only a breath.</summary>
    public static Color Swing(Vector2 point)
    {
        const float HALF = .78f, WIDEST = .15f, BRIGHT = .4f;
        float share = (MathF.Atan2(-point.X, point.Y) / HALF + 1) / 2;
        if (share is < 0 or > 1)
            return Color.Clear;
        float width = WIDEST * MathF.Pow(share, .7f) * MathF.Sqrt(Maths.Clamp01((1 - share) * 6));
        float depth = .97f - point.Length(), across = depth / MathF.Max(width, EDGE / 2);
        float body = Maths.Smooth(0, EDGE / 2, depth) * Maths.Smooth(1, .8f, across) * Maths.Smooth(0, .7f, share);
        float wake = Maths.Smooth(BRIGHT - .1f, BRIGHT, across);
        return Grey(float.Lerp(1, .8f, wake), body * float.Lerp(1, .3f, wake));
    }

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

    /// <summary>Crooked lines from a spot of fire.</summary>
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

        Color mark = Mark(point.Length() / .42f, (away + .06f) / .14f);
        return mark with { R = MathF.Max(mark.R, Maths.Smooth(.03f, 0, away)) };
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

    /// <summary>Bent a little, and pointed at both ends.</summary>
    public static Color Gash(Vector2 point)
    {
        const float WIDEST = .18f, BEND = .4f;
        float room = 1 - point.X * point.X, away = MathF.Abs(point.Y + BEND / 2 - BEND * room), share = away / MathF.Max(WIDEST * room, .001f);
        return Mark(share);
    }

    /// <summary>Fire with a white core. Only its rim, and what is around it, have the colour of whoever struck.</summary>
    /// <param name="body">0 in its middle, 1 at its edge.</param>
    private static Color Mark(float body, float around = 2)
    {
        const float CORE = .12f, HOT = .6f, RIM = .74f;
        Color hot = ShotShapes.Hot(Maths.Smooth(HOT, CORE, body), Maths.Smooth(1, 1 - 2 * EDGE, MathF.Min(body, around)));
        return hot with { G = Maths.Smooth(RIM + EDGE, RIM - EDGE, body) };
    }

    /// <summary>Lines that run out on all sides, one of them straight down. 1 is their edge.</summary>
    private static float Lines(Vector2 way, int count, float near, float far, float half)
    {
        float turn = MathF.Atan2(way.X, -way.Y) / MathF.Tau * count, along = (way.Length() - near) / (far - near);
        float aside = MathF.Abs(turn - MathF.Round(turn)) * MathF.Tau / count * way.Length();
        return along is > 0 and < 1 ? aside / (half * MathF.Min(1, 4 * along) * (1.1f - along)) : 2;
    }

    private static Color Grey(float light, float opacity) => new(light, light, light, Maths.Clamp01(opacity));
}
