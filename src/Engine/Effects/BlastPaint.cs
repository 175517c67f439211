namespace Ironvale.Engine;

/// <summary>
/// Paints the moments of a fireball: billows of very different sizes burst out of one middle, swell, cool down to smoke one by one, and shrink.
/// Those in front of the middle go first, so that it opens and shows what breaks within. For each point, it holds how deep it lies within the
/// outline (red), how much light its surface gets (green), and its heat (blue).
/// </summary>
internal static class BlastPaint
{
    /// <summary>The number of different ones, one above the other.</summary>
    public const int FORMS = 3;

    /// <summary>From left to right; the shader knows it as well.</summary>
    private const int MOMENTS = 12;

    private const int SIZE = 128;

    /// <summary>The age at the first moment, when billows have already come out of the middle.</summary>
    private const float FIRST = .09f;

    /// <summary>The age at which the middle is gone, and how much sooner a billow goes that is right in front of it.</summary>
    private const float CORE_END = .34f, OPENING = .3f;

    /// <summary>The radii of billows, and how far their outer sides may get.</summary>
    private const float SMALLEST = .15f, LARGEST = .44f, FARTHEST = .84f;

    /// <summary>Besides the one in the middle. Each billow has knobs, and each spike is a row of balls, the smallest at its tip.</summary>
    private const int BILLOWS = 10, KNOBS = 3, SPIKES = 7, SPIKE_BALLS = 3;

    /// <summary>The part of the fireball's space that a square shows, and how far up its middle lies, as it rises.</summary>
    private const float REACH = .88f, MIDDLE = .06f;

    /// <summary>How far the outlines and the surfaces of balls melt into each other.</summary>
    private const float MELT = .035f, SURFACE_MELT = .05f;

    /// <summary>What is farther outside a ball than this doesn't belong to it.</summary>
    private const float FAR = .12f;

    /// <summary>Of what is outside all balls; smaller balls are left out.</summary>
    private const float NOTHING = 1e-6f, LEAST = .004f;

    /// <summary>What lies outside this circle would be cut straight by the edge of the square.</summary>
    private const float RIM = .97f;

    /// <summary>The angle between neighbours that spreads balls evenly over a sphere.</summary>
    private const float GOLDEN_ANGLE = 2.39996f;

    /// <summary>Towards the light: from the upper left, and from the viewer.</summary>
    private static readonly Vector3 s_Light = new(-.42f, .52f, .62f);

    /// <param name="Middle">The viewer is at positive z.</param>
    private readonly record struct Ball(Vector3 Middle, float Radius, float Heat);

    /// <summary>The sums of all balls at a pixel, the last two of which are weighted by how near to the viewer they are.</summary>
    private struct Point
    {
        public float Outline, Weight, Heat;
        public Vector3 Facing;
    }

    /// <summary>Returns the part of the texture with the first moment of a form.</summary>
    public static Rect Find(int form) => new(0, form / (float)FORMS, 1f / MOMENTS, 1f / FORMS);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * MOMENTS, SIZE * FORMS, name: "Blast");
        Parallel.For(0, FORMS * MOMENTS, square => PaintMoment(texture, square / MOMENTS, square % MOMENTS));
        return texture;
    }

    private static void PaintMoment(Texture texture, int form, int moment)
    {
        var points = new Point[SIZE * SIZE];
        foreach (Ball ball in MakeBalls(form, float.Lerp(FIRST, 1, moment / (float)MOMENTS)).Where(static ball => ball.Radius > LEAST))
            Add(points, ball);
        for (int i = 0; i < points.Length; i++)
        {
            (int y, int x) = Math.DivRem(i, SIZE);
            float edge = RIM - (new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One).Length();
            texture.SetPixel(moment * SIZE + x, form * SIZE + y, ColorOf(in points[i], edge));
        }
    }

    private static Color ColorOf(in Point point, float edge)
    {
        float depth = MathF.Min(MELT * MathF.Log(point.Outline + NOTHING), edge);
        if (point.Weight == 0)
            return new Color(Maths.Clamp01(depth + .5f), 0, 0, 1);

        // Directions cancel each other out in creases, which are dark.
        Vector3 facing = point.Facing / point.Weight;
        float length = facing.Length(), lit = Vector3.Dot(facing, s_Light) / (.2f + .8f * length);
        float light = .5f + .5f * lit - 1.1f * (1 - length), heat = point.Heat / point.Weight;
        return new Color(Maths.Clamp01(depth + .5f), Maths.Clamp01(light), Maths.Clamp01(heat * .5f + .25f), 1);
    }

    /// <summary>Blends a ball with the others; the surface nearest to the viewer counts most.</summary>
    private static void Add(Point[] points, in Ball ball)
    {
        const float STEP = 2 * REACH / SIZE;
        Vector2 corner = new(STEP / 2 - REACH, STEP / 2 - REACH + MIDDLE), middle = new Vector2(ball.Middle.X, ball.Middle.Y) - corner;
        float reach = ball.Radius + FAR;
        int left = First(middle.X), right = Last(middle.X), top = Last(middle.Y);
        for (int y = First(middle.Y); y <= top; y++)
        {
            for (int x = left; x <= right; x++)
            {
                Vector2 away = new Vector2(x, y) * STEP - middle;
                float distance = away.Length();
                ref Point point = ref points[y * SIZE + x];
                point.Outline += MathF.Exp((ball.Radius - distance) / MELT);
                if (distance >= ball.Radius)
                    continue;
                var facing = new Vector3(away, MathF.Sqrt(ball.Radius * ball.Radius - distance * distance)) / ball.Radius;
                float weight = MathF.Exp((ball.Middle.Z + ball.Radius * facing.Z) / SURFACE_MELT);
                point.Weight += weight;
                point.Heat += weight * ball.Heat;
                point.Facing += weight * facing;
            }
        }

        int First(float place) => Math.Max((int)((place - reach) / STEP), 0);

        int Last(float place) => Math.Min((int)((place + reach) / STEP), SIZE - 1);
    }

    /// <param name="age">From 0 to 1.</param>
    private static IEnumerable<Ball> MakeBalls(int form, float age)
    {
        yield return new Ball(new Vector3(0, .2f * age - .06f, -.05f), .5f * Shrink(age, CORE_END, 3), 1.2f - 1.5f * age);
        for (int i = 0; i < BILLOWS; i++)
        {
            Ball billow = MakeBillow(form, i, age);
            yield return billow;
            for (int knob = 0; knob < KNOBS; knob++)
                yield return MakeKnob(form, billow, i * KNOBS + knob);
        }

        for (int i = 0; i < SPIKES * SPIKE_BALLS; i++)
            yield return MakeSpikeBall(form, i / SPIKE_BALLS, i % SPIKE_BALLS, age);
    }

    private static Ball MakeBillow(int form, int index, float age)
    {
        float angle = index * GOLDEN_ANGLE + form * 1.9f, nearness = 1 - 2 * (index + .5f) / BILLOWS, aside = MathF.Sqrt(1 - nearness * nearness);
        var way = new Vector3(MathF.Cos(angle) * aside, MathF.Sin(angle) * aside, nearness * .8f);
        float size = float.Lerp(SMALLEST, LARGEST, Chance(2) * Chance(2));
        float far = MathF.Min(float.Lerp(.4f, .64f, Chance(0)), FARTHEST - size) * float.Lerp(.4f, 1, Flown(age));
        float end = float.Lerp(.6f, 1, Chance(1)) + .08f * way.Y - OPENING * MathF.Max(way.Z, 0);
        float radius = size * float.Lerp(.8f, 1.05f, Maths.Smooth(0, .4f, age)) * Shrink(age, end, 3);
        float heat = float.Lerp(.86f, 1.16f, Chance(3)) - age * (float.Lerp(1, 2, Chance(4)) + .2f * way.Y);
        return new Ball(way * far + new Vector3(0, Risen(age) - .03f, 0), radius, heat);

        float Chance(int what) => ModelMaths.Chance(index * 5 + what, form + 40);
    }

    /// <summary>On the side of a billow that faces the viewer.</summary>
    private static Ball MakeKnob(int form, in Ball billow, int index)
    {
        float angle = (index % KNOBS / (float)KNOBS + Chance(0)) * MathF.Tau, aside = float.Lerp(.55f, .85f, Chance(1));
        var way = new Vector3(MathF.Cos(angle) * aside, MathF.Sin(angle) * aside, MathF.Sqrt(1 - aside * aside));
        return billow with
        {
            Middle = billow.Middle + way * billow.Radius * .72f,
            Radius = billow.Radius * float.Lerp(.38f, .55f, Chance(2)),
            Heat = billow.Heat + float.Lerp(-.16f, .14f, Chance(3)),
        };

        float Chance(int what) => ModelMaths.Chance(index * 4 + what, form + 60);
    }

    private static Ball MakeSpikeBall(int form, int spike, int part, float age)
    {
        float angle = (spike + .5f * Chance(0)) / SPIKES * MathF.Tau + form * .7f;
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle), float.Lerp(-.2f, .3f, Chance(1)));
        float far = float.Lerp(.62f, .8f, Chance(2)) * (1 - .16f * part) * float.Lerp(.35f, 1, Flown(age));
        float end = float.Lerp(.42f, .72f, Chance(3)) + .06f * part;
        float radius = float.Lerp(.1f, .15f, Chance(4)) * (1 + .3f * part) * Shrink(age, end, 2.5f);
        float heat = float.Lerp(.8f, 1, Chance(5)) - age * float.Lerp(1.3f, 2, Chance(6)) + .15f * part;
        return new Ball(way * far + new Vector3(0, Risen(age) - .25f * age * age, 0), radius, heat);

        float Chance(int what) => ModelMaths.Chance(spike * 7 + what, form + 50);
    }

    /// <summary>The share of its way that a ball has covered. Air stops it soon.</summary>
    private static float Flown(float age) => 1 - MathF.Exp(-6 * age);

    private static float Risen(float age) => .16f * age * age;

    private static float Shrink(float age, float end, float delay) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(age / end, delay)));
}
