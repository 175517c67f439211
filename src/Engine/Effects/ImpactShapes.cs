namespace Ironvale.Engine;

/// <summary>Paints what tells weapons apart where they hit. Points are from (-1, -1) to (1, 1); all shapes but one are grey, for effects to tint.</summary>
internal static class ImpactShapes
{
    /// <summary>Of the part of a shape that is turned from the light.</summary>
    private const float SHADE = .74f;

    /// <summary>How soft edges are.</summary>
    private const float EDGE = .05f;

    public static Color Spray(Vector2 point)
    {
        const float SPREAD = .47f;
        ReadOnlySpan<float> tips = [.55f, .86f, .72f, 1, .64f, .9f, .5f];
        Vector2 way = new Vector2(point.X, 1 - point.Y) / 2;
        float place = (MathF.Atan2(way.X, way.Y) / SPREAD + 1) / 2 * tips.Length;
        if (place < 0 || place >= tips.Length)
            return Color.Clear;
        float aside = MathF.Abs(place % 1 - .5f) * 2, reach = float.Lerp(tips[(int)place], .3f, MathF.Sqrt(aside));
        return Grey(place % 1 < .5f ? 1 : SHADE, Maths.Smooth(reach, reach - EDGE, way.Length()));
    }

    public static Color Swing(Vector2 point)
    {
        const float HALF = 1.75f, WIDEST = .56f;
        float share = (MathF.Atan2(point.X, point.Y) / HALF + 1) / 2;
        if (share is < 0 or > 1)
            return Color.Clear;
        float width = WIDEST * MathF.Pow(share, .8f) * MathF.Sqrt(Maths.Clamp01((1 - share) * 7));
        float depth = .97f - point.Length(), across = depth / MathF.Max(width, EDGE);
        float opacity = Maths.Smooth(0, EDGE / 2, depth) * Maths.Smooth(1, .9f, across) * Maths.Smooth(0, .25f, share);
        bool isGap = across is > .46f and < .56f;
        return Grey(across < .46f ? 1 : SHADE, isGap ? 0 : opacity * (across < .46f ? 1 : .8f));
    }

    /// <summary>The firm's chevrons in a frame.</summary>
    public static Color Seal(Vector2 point)
    {
        const float CORNER = .22f, FRAME = .15f, LINE = .1f;
        Vector2 side = Vector2.Abs(point), beyond = side - new Vector2(.95f - CORNER);
        float inside = CORNER - Vector2.Max(beyond, Vector2.Zero).Length() - MathF.Min(MathF.Max(beyond.X, beyond.Y), 0);
        float frame = Maths.Smooth(0, EDGE, inside) * Maths.Smooth(FRAME + EDGE, FRAME, inside), peak = point.Y + .7f * side.X;
        float away = MathF.Min(MathF.Abs(peak - .5f), MathF.Abs(peak - .02f));
        return Grey(1, MathF.Max(frame, Maths.Smooth(LINE + EDGE, LINE, away) * Maths.Smooth(.62f, .57f, side.X)));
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
        const int ARMS = 7, BENDS = 3;
        float inside = .17f - point.Length();
        for (int arm = 0; arm < ARMS; arm++)
        {
            float length = float.Lerp(.62f, .96f, ModelMaths.Chance(arm, 3));
            Vector2 from = Vector2.Zero;
            for (int bend = 1; bend <= BENDS; bend++)
            {
                float turn = (arm + .55f * (ModelMaths.Chance(arm, bend + 10) - .5f) * (bend + 1)) * MathF.Tau / ARMS;
                (float sine, float cosine) = MathF.SinCos(turn);
                Vector2 to = new Vector2(cosine, sine) * (length * bend / BENDS), way = to - from;
                float along = Maths.Clamp01(Vector2.Dot(point - from, way) / way.LengthSquared());
                inside = MathF.Max(inside, .1f * (1 - (bend - 1 + along) / BENDS) + .012f - (point - from - way * along).Length());
                from = to;
            }
        }

        return Grey(1, Maths.Smooth(-EDGE / 2, EDGE / 2, inside));
    }

    public static Color Blast(Vector2 point)
    {
        const int CORNERS = 9;
        Vector2 heart = point - new Vector2(-.08f, .1f);
        float outer = EffectMaterials.Outline(point, CORNERS, static i => i % 2 == 0 ? .98f : .74f);
        float inner = EffectMaterials.Outline(heart, CORNERS, static i => i % 2 == 0 ? .42f : .6f);
        float turn = (MathF.Atan2(point.Y, point.X) / MathF.Tau + 1) * CORNERS;
        int facet = (int)turn % CORNERS;
        float light = .5f + .36f * Vector2.Dot(Vector2.Normalize(new Vector2(-.6f, .8f)), Vector2.Normalize(point + new Vector2(1e-4f)))
            + .3f * (ModelMaths.Chance(facet, 6) - .5f);
        Color rind = Color.Lerp(new Color(.8f, .2f, .07f), new Color(1, .62f, .16f), Maths.Clamp01(light));
        Color core = Color.Lerp(new Color(1, .8f, .3f), new Color(1, .98f, .84f), Maths.Clamp01(light + .2f));
        return (heart.Length() < inner ? core : rind) with { A = Maths.Smooth(outer, outer - EDGE, point.Length()) };
    }

    private static Color Grey(float light, float opacity) => new(light, light, light, Maths.Clamp01(opacity));
}
