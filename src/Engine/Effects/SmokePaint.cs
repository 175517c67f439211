namespace Ironvale.Engine;

/// <summary>
/// Paints what smoke, dust and steam are made of: single puffs, and the body of a column, which lies along the texture and has no seam. For each
/// point, it holds how light it is (red), how deep it lies within the outline (green), and swirls without seams, along which the shader tears all of
/// them (blue).
/// </summary>
internal static class SmokePaint
{
    /// <summary>The number of different puffs in a row, and the length of the column in widths.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, ROWS = 3, DUST = 1, COLUMN = 2;

    /// <summary>The number of swirls across a puff, and how far they are wound.</summary>
    private const int SWIRLS = 4;
    private const float WINDING = .8f;

    /// <summary>The number of eddies across a puff, and how far they bend its billows, which would look like balls.</summary>
    private const int EDDIES = 6;
    private const float BENDING = .13f;

    /// <summary>The radius of what carries the billows, and how far from its middle they sit.</summary>
    private const float CORE = .46f, SEAT = .44f;

    /// <summary>Nothing is left from the second on, as a share of the way to an edge; the shader shifts what it reads by up to an eighth.</summary>
    private const float WHOLE = .62f, EMPTY = .87f;

    /// <summary>The part of the texture with the puffs of smoke.</summary>
    public static Rect Clouds => Row(0);

    /// <summary>The part with the low and wide puffs of dust.</summary>
    public static Rect Dust => Row(DUST);

    /// <summary>The part with the column, whose top is at the right.</summary>
    public static Rect Column => Row(COLUMN);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE * ROWS, name: "Smoke") { Filter = TextureFilter.Mipmaps, Wrap = TextureWrap.Repeat };
        Billows column = MakeColumn();
        Billows[] puffs = [.. Enumerable.Range(0, FORMS * COLUMN).Select(static form => MakePuff(form, form / FORMS == DUST))];
        Parallel.For(0, SIZE * ROWS, y =>
        {
            for (int x = 0; x < SIZE * FORMS; x++)
            {
                int row = y / SIZE;
                Vector2 at = new Vector2(x, y) / SIZE, eddy = new(Blot(at, EDDIES, 5) - .5f, Blot(at, EDDIES, 6) - .5f);
                Vector2 within = new Vector2(x % SIZE + .5f, y % SIZE + .5f) * 2 / SIZE - Vector2.One, point = within + BENDING * eddy;
                (float light, float depth) = row == COLUMN
                    ? column.At(point with { X = point.X + 2 * (x / SIZE) + 1 }, Bulge(point with { X = 0 }))
                    : PuffAt(puffs[row * FORMS + x / SIZE], point, isLow: row == DUST);
                float outwards = row == COLUMN ? MathF.Abs(within.Y) : within.Length();
                depth *= Maths.Smooth(EMPTY, WHOLE, outwards);
                texture.SetPixel(x, y, new Color(light, depth, SwirlAt(at), 1));
            }
        });
        return texture;
    }

    private static Rect Row(int row) => new(0, row / (float)ROWS, 1, 1f / ROWS);

    /// <summary>It wears away towards its middle: the middles of its billows would be left as dots.</summary>
    private static (float Light, float Depth) PuffAt(Billows puff, Vector2 point, bool isLow)
    {
        (float light, float depth) = puff.At(point, Bulge(point));
        float away = (isLow ? point with { Y = point.Y * 1.5f } : point).Length();
        return (light, Maths.Clamp01(depth * 1.7f) * float.Lerp(1, .3f, Maths.Smooth(0, 1, away)));
    }

    private static Vector3 Bulge(Vector2 point) => new(point, MathF.Sqrt(MathF.Max(0, 1 - point.LengthSquared())));

    private static Billows MakePuff(int form, bool isLow)
    {
        const int COUNT = 10, BUDS = 3;
        const float GOLDEN = 2.39996f;
        var puff = new Billows(new Vector3(-.62f, .66f, .42f), melt: .26f, crease: .03f);
        Vector3 flat = isLow ? new Vector3(1.1f, .6f, .8f) : Vector3.One;
        foreach (float side in isLow ? [-.3f, .3f] : new[] { 0f })
            puff.Add(new Vector3(side, 0, 0), isLow ? CORE * .72f : CORE);
        for (int i = 0; i < COUNT; i++)
        {
            float height = (i + .2f) / COUNT, away = MathF.Sqrt(1 - height * height);
            (float sine, float cosine) = MathF.SinCos(i * GOLDEN + form);
            float radius = float.Lerp(.22f, .42f, ModelMaths.Chance(i, form * 7 + 1)) * (isLow ? .85f : 1);
            Vector3 way = new(cosine * away, sine * away, height);
            puff.Add(way * SEAT * flat, radius);
            for (int bud = 0; bud < BUDS; bud++)
            {
                var aside = new Vector3(ModelMaths.Chance(i * BUDS + bud, form + 31), ModelMaths.Chance(i * BUDS + bud, form + 47), .5f);
                puff.Add((way * SEAT + (way * .6f + (aside - new Vector3(.5f)) * 1.3f) * radius) * flat, radius * float.Lerp(.4f, .65f, aside.X));
            }
        }

        return puff;
    }

    private static Billows MakeColumn()
    {
        const int CORES = 16, COUNT = 34, BUDS = 5;
        const float LENGTH = FORMS * 2;
        var column = new Billows(new Vector3(.66f, .62f, .42f));
        for (int i = 0; i < CORES; i++)
            Add(i * LENGTH / CORES, new Vector2(.12f * (ModelMaths.Chance(i, 3) - .5f), 0), CORE * .9f);

        // Billows all around, with smaller ones on each
        for (int i = 0; i < COUNT; i++)
        {
            (float sine, float cosine) = MathF.SinCos(MathF.PI * (ModelMaths.Chance(i, 5) - .5f));
            float along = (i + ModelMaths.Chance(i, 6)) * LENGTH / COUNT, radius = float.Lerp(.2f, .38f, ModelMaths.Chance(i, 7));
            Vector2 across = new Vector2(sine, cosine) * SEAT;
            Add(along, across, radius);
            for (int bud = 0; bud < BUDS; bud++)
            {
                (float up, float aside) = MathF.SinCos((bud + ModelMaths.Chance(i, bud + 11)) * MathF.Tau / BUDS);
                float share = float.Lerp(.35f, .6f, ModelMaths.Chance(i, bud + 17));
                Add(along + up * radius * .75f, across + new Vector2(aside * .75f, .4f) * radius, radius * share);
            }
        }

        return column;

        // What reaches over an end goes on at the other one.
        void Add(float along, Vector2 across, float radius)
        {
            foreach (float end in new[] { -LENGTH, 0, LENGTH })
            {
                if (along + end > -radius && along + end < LENGTH + radius)
                    column.Add(new Vector3(along + end, across.X, across.Y), radius);
            }
        }
    }

    private static float SwirlAt(Vector2 at)
    {
        Vector2 wound = at + WINDING * 2 / SWIRLS * new Vector2(Blot(at, SWIRLS, 1) - .5f, Blot(at, SWIRLS, 2) - .5f);
        return .7f * Blot(wound, SWIRLS, 3) + .3f * Blot(wound, SWIRLS * 2, 4);
    }

    /// <summary>Soft blots, from 0 to 1, repeating at the edges of the texture.</summary>
    /// <param name="at">In puffs.</param>
    /// <param name="count">Of the blots across a puff.</param>
    private static float Blot(Vector2 at, int count, int seed)
    {
        at *= count;
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float across = Maths.Smooth(0, 1, at.X - x), up = Maths.Smooth(0, 1, at.Y - y);
        return float.Lerp(Row(y), Row(y + 1), up);

        float Row(int row) => float.Lerp(Spot(x, row), Spot(x + 1, row), across);

        float Spot(int column, int row) =>
            ModelMaths.Chance(Wrapped(column, FORMS * count) + seed * 331, Wrapped(row, ROWS * count));

        static int Wrapped(int place, int places) => (place % places + places) % places;
    }
}
