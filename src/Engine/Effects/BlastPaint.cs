namespace Ironvale.Engine;

/// <summary>
/// Paints the moments of a fireball: one body of fire that shoots up and out of its middle, with a few large lobes and torn tongues at its rim. It
/// cools from the outside, while what is hot within still shines through its creases, and breaks into ever smaller shreds of smoke. For each point,
/// it holds how deep it lies within the outline (red), how much light its surface gets (green), and its heat (blue).
/// </summary>
internal static class BlastPaint
{
    /// <summary>The number of different ones, one above the other. Each is also shown mirrored.</summary>
    public const int FORMS = 3;

    /// <summary>From left to right; the shader knows it as well.</summary>
    private const int MOMENTS = 12;

    /// <summary>The size of a moment in pixels. The mushroom fills much of the screen.</summary>
    private const int SIZE = 160, MUSHROOM_SIZE = 256;

    /// <summary>The age at the first moment, when fire has already come out of the middle.</summary>
    private const float FIRST = .07f;

    private const int LOBES = 8, TONGUES = 6, TONGUE_BALLS = 4;

    /// <summary>How far up the middle of a square lies in the fireball's space, as it rises.</summary>
    private const float MIDDLE = .12f;

    /// <summary>How far the outlines and the surfaces of balls melt into each other.</summary>
    private const float MELT = .035f, SURFACE_MELT = .05f;

    /// <summary>What is farther outside a ball than this doesn't belong to it.</summary>
    private const float FAR = .13f;

    /// <summary>Smaller balls are left out.</summary>
    private const float LEAST = .004f;

    /// <summary>The number of eddies across a square, which bend all that is round, and how far they do so at the end.</summary>
    private const float EDDIES = 6.5f, BENDING = .2f;

    /// <summary>The number of shreds across a square, and of licks around the foot of the fire, from which they point away.</summary>
    private const float SHREDS = 5.5f, LICKS = 17, FOOT = -.7f;

    /// <summary>How far lobes are drawn back into the rising ball in the end. Apart from each other, they would look like lumps.</summary>
    private const float DRAWN_IN = .35f;

    private const int MUSHROOM_SEED = 6;

    /// <summary>Like <see cref="FIRST"/>: time is slow as it bursts, so its first moments are seen well.</summary>
    private const float MUSHROOM_FIRST = .03f;

    /// <summary>How much colder the skin of the mushroom is where no light reaches it, so that its billows look round from the start.</summary>
    private const float MUSHROOM_SKIN = .6f;

    /// <summary>How thick skins are at the rim.</summary>
    private const float SKIN = .2f;

    /// <summary>How much finer the eddies and creases of the mushroom are.</summary>
    private const float MUSHROOM_DETAIL = 1.7f;

    /// <summary>Of one form each, with outlines that are neither round nor square.</summary>
    private static readonly int[] s_Seeds = [11, 3, 18];

    /// <summary>Towards the light: from above, and from the viewer.</summary>
    private static readonly Vector3 s_Light = new(-.2f, .66f, .62f);

    /// <param name="Age">From 0 to 1.</param>
    /// <param name="Heart">How high the hottest part is.</param>
    /// <param name="Cold">How far it has cooled, from 0 to 1.</param>
    /// <param name="Detail">How fine its eddies and creases are.</param>
    /// <param name="Skin">How much colder its skin is in the shade.</param>
    private readonly record struct Moment(BlastBall[] Balls, int Seed, float Age, float Heart, float Cold, float Detail = 1, float Skin = 0);

    /// <summary>The sums of all balls at a point. The last three belong to their surface, whose nearest part counts most.</summary>
    private struct Point
    {
        public float Outline, OuterHeat, Weight, Heat;
        public Vector3 Facing;
    }

    /// <summary>Returns the part of the texture with the first moment of a form.</summary>
    public static Rect Find(int form, bool isMirrored) => FindFirst(isMirrored) with { Y = form / (float)FORMS, Height = 1f / FORMS };

    /// <summary>Returns the part with the first moment of a texture with a single form.</summary>
    public static Rect FindFirst(bool isMirrored)
    {
        const float WIDTH = 1f / MOMENTS;
        return new Rect(isMirrored ? WIDTH : 0, 0, isMirrored ? -WIDTH : WIDTH, 1);
    }

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * MOMENTS, SIZE * FORMS, name: "Blast");
        for (int square = 0; square < FORMS * MOMENTS; square++)
        {
            int seed = s_Seeds[square / MOMENTS];
            float age = AgeAt(square % MOMENTS, FIRST);
            Paint(texture, (square % MOMENTS, square / MOMENTS, SIZE), new Moment([.. MakeBalls(seed, age)], seed, age, Risen(age), age));
        }

        return texture;
    }

    public static Texture PaintMushroom()
    {
        var texture = new Texture(MUSHROOM_SIZE * MOMENTS, MUSHROOM_SIZE, name: "Mushroom");
        for (int square = 0; square < MOMENTS; square++)
        {
            float age = AgeAt(square, MUSHROOM_FIRST), cold = MushroomShape.ColdAt(age), skin = MUSHROOM_SKIN * Maths.Smooth(.6f, 0, age);
            BlastBall[] balls = [.. MushroomShape.MakeBalls(age)];
            var moment = new Moment(balls, MUSHROOM_SEED, age, MushroomShape.HeadAt(age), cold, MUSHROOM_DETAIL, skin);
            Paint(texture, (square, 0, MUSHROOM_SIZE), moment);
        }

        return texture;
    }

    private static float AgeAt(int moment, float first) => float.Lerp(first, 1, moment / (float)MOMENTS);

    private static void Paint(Texture texture, (int Column, int Row, int Size) square, Moment moment)
    {
        (int column, int row, int size) = square;
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
                texture.SetPixel(column * size + x, row * size + y, ColorAt(moment, new Vector2(x + .5f, y + .5f) * 2 / size - Vector2.One));
        });
    }

    /// <param name="at">From (-1, -1) to (1, 1).</param>
    private static Color ColorAt(in Moment moment, Vector2 at)
    {
        (BlastBall[] balls, int seed, float age, float heart, float cold, float detail, float skin) = moment;

        // All the space around the fire is pressed into the rim of a circle, so that no fire can ever touch the edges of the square.
        float room = 1 - MathF.Pow(at.LengthSquared(), 5);
        Vector2 place = room <= 0 ? default : Bend(at, seed, age, detail) / room + new Vector2(0, MIDDLE);
        Point point = room <= 0 ? default : Sum(balls, place);
        if (point.Outline == 0)
            return new Color(.5f - FAR, .5f, .25f, 1);

        float shred = Turmoil(at * detail * SHREDS / 2 + new Vector2(seed * 3.7f, -age * .8f), 3), lick = LickAt(at, seed, age, detail);
        float torn = Maths.Smooth(.4f, 1, age) * (.04f + .7f * MathF.Max(shred - .28f, 0));
        float within = MELT * MathF.Log(point.Outline);
        float depth = MathF.Max(within + lick * .85f / detail * Maths.Smooth(.2f, .7f, at.Length()) * Maths.Smooth(-FAR, 0, within) - torn, -FAR);

        // Directions cancel each other out in creases, through which the inner fire shines.
        Vector3 facing = point.Weight > 0 ? point.Facing / point.Weight : Vector3.Normalize(new Vector3(at, .3f));
        float length = facing.Length(), light = .5f + .5f * Vector3.Dot(facing, s_Light) / (.2f + .8f * length) + (shred - .5f) * .5f;
        float shining = 1.1f * (1 - length) * (1 - cold), away = Vector2.Distance(place, new Vector2(0, heart));
        float mottled = ((shred - .5f) * .6f + lick * .5f) * float.Lerp(.1f, 1, MathF.Min(cold * 2, 1));
        float heat = (point.Weight > 0 ? point.Heat / point.Weight : point.OuterHeat / point.Outline) + shining + mottled - Cooling(cold) * away * away
            - skin * (.4f * Maths.Smooth(SKIN, 0, within) + .6f * Maths.Smooth(.75f, .25f, light));
        return new Color(Maths.Clamp01(depth + .5f), Maths.Clamp01(light), Maths.Clamp01(heat * .5f + .25f), 1);
    }

    private static Point Sum(ReadOnlySpan<BlastBall> balls, Vector2 place)
    {
        Point point = default;
        foreach (ref readonly BlastBall ball in balls)
        {
            Vector2 away = place - new Vector2(ball.Middle.X, ball.Middle.Y);
            float squared = away.LengthSquared(), reach = ball.Radius + FAR;
            if (squared > reach * reach || ball.Radius < LEAST)
                continue;
            float share = MathF.Exp((ball.Radius - MathF.Sqrt(squared)) / MELT);
            point.Outline += share;
            point.OuterHeat += share * ball.Heat;
            if (squared >= ball.Radius * ball.Radius)
                continue;
            float height = MathF.Sqrt(ball.Radius * ball.Radius - squared), weight = MathF.Exp((ball.Middle.Z + height) / SURFACE_MELT);
            point.Weight += weight;
            point.Heat += weight * ball.Heat;
            point.Facing += weight / ball.Radius * new Vector3(away, height);
        }

        return point;
    }

    /// <summary>Eddies rise with the fire, and bend it more and more.</summary>
    private static Vector2 Bend(Vector2 at, int seed, float age, float detail)
    {
        Vector2 eddy = at * detail * EDDIES / 2 + new Vector2(seed * 9.3f, seed * 5.1f - age * .9f);
        return at + BENDING / detail * float.Lerp(.45f, 1, age) * new Vector2(Turmoil(eddy, 1) - .5f, Turmoil(eddy, 2) - .5f);
    }

    /// <summary>Returns how far a lick reaches out there, from -0.5 to 0.5.</summary>
    private static float LickAt(Vector2 at, int seed, float age, float detail)
    {
        Vector2 fromFoot = at - new Vector2(0, FOOT);
        float far = fromFoot.Length(), direction = MathF.Atan2(fromFoot.X, fromFoot.Y) / MathF.Tau;
        return (Blot(new Vector2(direction * LICKS * detail, far * detail * 1.7f - age * 1.6f), seed + 11) - .5f) * Maths.Smooth(.1f, .6f, far);
    }

    /// <param name="age">From 0 to 1.</param>
    private static IEnumerable<BlastBall> MakeBalls(int seed, float age)
    {
        yield return new BlastBall(new Vector3(0, Risen(age) - .1f, -.1f), .4f * Shrink(age, 1.1f, 3), 1.25f - 1.25f * age);
        for (int i = 0; i < LOBES; i++)
        {
            foreach (BlastBall ball in MakeLobe(seed, i, age).WithBuds(i, seed))
                yield return ball;
        }

        for (int i = 0; i < TONGUES * TONGUE_BALLS; i++)
            yield return MakeTongueBall(seed, i / TONGUE_BALLS, i % TONGUE_BALLS, age);
    }

    /// <summary>They open like a fan, the largest ones upwards.</summary>
    private static BlastBall MakeLobe(int seed, int index, float age)
    {
        float angle = MathF.PI * (-.22f + 1.44f * (index + .8f * Chance(0)) / LOBES), upwards = MathF.Max(MathF.Sin(angle), 0);
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle), float.Lerp(-.3f, .7f, Chance(1)));
        float size = float.Lerp(.13f, .3f, Chance(2)) + .08f * upwards;
        float far = float.Lerp(.3f, .54f, Chance(3)) * float.Lerp(.8f, 1.25f, upwards) * Flown(age) * (1 - DRAWN_IN * Maths.Smooth(.25f, 1, age));
        float end = float.Lerp(.85f, 1.15f, Chance(4)) - .15f * MathF.Max(way.Z, 0);
        float radius = size * float.Lerp(.85f, 1.2f, Maths.Smooth(0, .5f, age)) * Shrink(age, end, 3);
        float heat = float.Lerp(.82f, 1.08f, Chance(5)) - age * float.Lerp(1.1f, 1.6f, Chance(6));
        return new BlastBall(way * far + new Vector3(Leaning(seed, age), Risen(age), 0), radius, heat);

        float Chance(int what) => ModelMaths.Chance(index * 7 + what, seed + 40);
    }

    /// <summary>Torn pieces that fly ahead of the fire, each thinner towards its tip and bent by the air.</summary>
    private static BlastBall MakeTongueBall(int seed, int tongue, int part, float age)
    {
        float along = part / (TONGUE_BALLS - 1f), angle = MathF.PI * (-.3f + 1.6f * (tongue + .9f * Chance(0)) / TONGUES) + (Chance(1) - .5f) * along;
        var way = new Vector3(MathF.Cos(angle), MathF.Sin(angle), float.Lerp(-.6f, -.2f, Chance(2)));
        float far = (float.Lerp(.55f, .86f, Chance(3)) - .2f * (1 - along)) * Flown(age * 1.3f);
        float radius = float.Lerp(.15f, .05f, along) * float.Lerp(.8f, 1.3f, Chance(4)) * Shrink(age, float.Lerp(.4f, .7f, Chance(5)), 2.5f);
        return new BlastBall(way * far + new Vector3(0, Risen(age) - .2f * age * age, 0), radius, .85f - age * float.Lerp(1.4f, 2, Chance(6)));

        float Chance(int what) => ModelMaths.Chance(tongue * 7 + what, seed + 50);
    }

    /// <summary>The share of its way that a ball has covered. Air stops it soon.</summary>
    private static float Flown(float age) => 1 - .75f * MathF.Exp(-7 * age);

    private static float Risen(float age) => .24f * age;

    /// <summary>How far it has drifted aside, so that most don't stand upright.</summary>
    private static float Leaning(int seed, float age) => (seed % 3 - 1) * .14f * age;

    /// <summary>How much colder the rim is than the middle.</summary>
    private static float Cooling(float age) => .55f * Maths.Smooth(0, .3f, age);

    private static float Shrink(float age, float end, float delay) => MathF.Sqrt(MathF.Max(0, 1 - MathF.Pow(age / end, delay)));

    /// <summary>Soft blots in two sizes, from 0 to 1. Their rows are aslant, or fires would look square.</summary>
    private static float Turmoil(Vector2 at, int seed)
    {
        var aslant = new Vector2(.8f * at.X - .6f * at.Y, .6f * at.X + .8f * at.Y);
        return .66f * Blot(aslant, seed) + .34f * Blot(at * 2.1f, seed + 7);
    }

    private static float Blot(Vector2 at, int seed)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float across = Maths.Smooth(0, 1, at.X - x);
        return float.Lerp(Row(y), Row(y + 1), Maths.Smooth(0, 1, at.Y - y));

        float Row(int row) => float.Lerp(ModelMaths.Chance(x + seed * 31, row), ModelMaths.Chance(x + 1 + seed * 31, row), across);
    }
}
