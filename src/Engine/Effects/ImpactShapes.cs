namespace Ironvale.Engine;

/// <summary>
/// Paints what tells weapons apart where they hit. Points are from (-1, -1) to (1, 1); all shapes but one are grey, for effects to tint.
/// </summary>
internal static class ImpactShapes
{
    /// <summary>Of the part of a shape that is turned from the light.</summary>
    private const float SHADE = .74f;

    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    public static Color Spray(Vector2 point)
    {
        const float SPREAD = .47f;
        ReadOnlySpan<float> tips = [.62f, .9f, 1, .74f, .56f];
        Vector2 way = new Vector2(point.X, 1 - point.Y) / 2;
        float place = (MathF.Atan2(way.X, way.Y) / SPREAD + 1) / 2 * tips.Length;
        if (place < 0 || place >= tips.Length)
            return Color.Clear;
        float aside = MathF.Abs(place % 1 - .5f) * 2, reach = float.Lerp(tips[(int)place], .3f, aside);
        return Grey(place % 1 < .5f ? 1 : SHADE, Maths.Smooth(reach, reach - EDGE, way.Length()));
    }

    public static Color Swing(Vector2 point)
    {
        const float HALF = 1.75f, WIDEST = .62f, WAKE = .55f;
        float share = (MathF.Atan2(point.X, point.Y) / HALF + 1) / 2;
        if (share is < 0 or > 1)
            return Color.Clear;
        float width = WIDEST * MathF.Pow(share, .8f) * MathF.Sqrt(Maths.Clamp01((1 - share) * 7));
        float depth = .97f - point.Length(), across = depth / MathF.Max(width, EDGE);
        float opacity = Maths.Smooth(0, EDGE / 2, depth) * Maths.Smooth(1, .9f, across) * Maths.Smooth(0, .25f, share);
        bool isGap = across is > .46f and < .56f;
        return Grey(across < .46f ? 1 : WAKE, isGap ? 0 : opacity * (across < .46f ? 1 : .85f));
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

    public static Color Splat(Vector2 point)
    {
        const int DROPS = 9;
        float inside = .46f - point.Length();
        for (int i = 0; i < DROPS; i++)
        {
            (float sine, float cosine) = MathF.SinCos((i + .5f * ModelMaths.Chance(i, 2)) * MathF.Tau / DROPS);
            var way = new Vector2(cosine, sine);
            float reach = float.Lerp(.55f, .86f, ModelMaths.Chance(i, 7)), size = float.Lerp(.07f, .13f, ModelMaths.Chance(i, 4));
            float along = Maths.Clamp01(Vector2.Dot(point, way) / reach), neck = float.Lerp(.16f, .015f, MathF.Sqrt(along));
            inside = MathF.Max(inside, MathF.Max(size - (point - way * reach).Length(), neck - (point - way * (along * reach)).Length()));
        }

        return Grey(inside > .1f && point.Y > point.X * .5f + .05f ? 1 : SHADE, Maths.Smooth(0, EDGE, inside));
    }

    public static Color Crack(Vector2 point)
    {
        const int ARMS = 10;
        float inside = float.NegativeInfinity;
        for (int arm = 0; arm < ARMS; arm++)
        {
            float length = arm % 2 == 0 ? float.Lerp(.74f, .97f, ModelMaths.Chance(arm, 3)) : float.Lerp(.38f, .6f, ModelMaths.Chance(arm, 3));
            (float sine, float cosine) = MathF.SinCos((arm + .5f * ModelMaths.Chance(arm, 8)) * MathF.Tau / ARMS);
            float along = (point.X * cosine + point.Y * sine) / length, aside = point.Y * cosine - point.X * sine;

            // Each has a kink where it is half as long.
            aside += .07f * (ModelMaths.Chance(arm, 5) - .5f) * MathF.Sign(along - .5f);
            inside = MathF.Max(inside, MathF.Min(along, 1 - along) < 0 ? -1 : .13f * (1 - along) - MathF.Abs(aside));
        }

        return Grey(1, Maths.Smooth(-EDGE / 2, EDGE / 2, inside));
    }

    public static Color Blast(Vector2 point)
    {
        (float rim, float light) = Facet(point, 18, 1);
        (float middle, float glow) = Facet(point + new Vector2(.03f, -.05f), 14, .74f);
        (float core, float heat) = Facet(point + new Vector2(.07f, -.1f), 10, .46f);
        Color color = core < 1 ? Color.Lerp(new Color(1, .92f, .5f), new Color(1, 1, .9f), heat)
            : middle < 1 ? Color.Lerp(new Color(1, .58f, .08f), new Color(1, .86f, .3f), glow)
            : Color.Lerp(new Color(.78f, .18f, .05f), new Color(1, .52f, .1f), light);
        return color with { A = Maths.Smooth(1, 1 - EDGE, rim) };
    }

    /// <summary>Returns how far out a point is in a star of uneven spikes, whose rim is at 1, and the light on its facet.</summary>
    private static (float Share, float Light) Facet(Vector2 point, int corners, float size)
    {
        float outline = EffectMaterials.Outline(point, corners, i => size * (i % 2 == 0 ? float.Lerp(.68f, 1, ModelMaths.Chance(i, corners)) : .56f));
        int facet = (int)((MathF.Atan2(point.Y, point.X) / MathF.Tau + 1) * corners) % corners;
        float turn = (facet + .5f) * MathF.Tau / corners;
        return (point.Length() / outline, Maths.Clamp01(.5f + .4f * MathF.Sin(turn + .6f) + .5f * (ModelMaths.Chance(facet, corners + 1) - .5f)));
    }

    private static Color Grey(float light, float opacity) => new(light, light, light, Maths.Clamp01(opacity));
}
