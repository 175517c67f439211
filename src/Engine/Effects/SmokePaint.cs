namespace Ironvale.Engine;

/// <summary>
/// Paints the puffs that smoke, dust and steam are made of: a few billows whose outlines meet in notches. For each point, it holds how deep it lies
/// within the puff (red), and swirls without seams across all puffs, along which the shader tears them (blue).
/// </summary>
internal static class SmokePaint
{
    /// <summary>The number of different ones in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, ROWS = 2;

    /// <summary>How far the billows melt into each other.</summary>
    private const float MELT = .02f;

    /// <summary>Depths below this all look alike.</summary>
    private const float LOWEST = -.5f;

    /// <summary>The number of swirls across a puff, and how far they are wound.</summary>
    private const int SWIRLS = 4;
    private const float WINDING = .8f;

    /// <summary>The middle and radius of each billow. The first row is smoke, the second one low and wide dust.</summary>
    private static readonly (float X, float Y, float Radius)[][] s_Forms =
    [
        [(-.12f, -.14f, .6f), (.4f, .14f, .46f), (-.2f, .44f, .44f), (.36f, -.46f, .34f)],
        [(.12f, .06f, .6f), (-.42f, -.2f, .44f), (.26f, -.52f, .34f), (-.34f, .42f, .42f)],
        [(0, -.2f, .6f), (.18f, .4f, .48f), (-.46f, .14f, .42f), (.54f, -.06f, .32f)],
        [(-.08f, .12f, .6f), (.44f, -.16f, .44f), (-.3f, -.46f, .4f), (.4f, .46f, .32f)],

        [(-.06f, -.1f, .46f), (.42f, -.2f, .36f), (-.46f, -.22f, .36f), (.2f, .12f, .32f)],
        [(.18f, -.12f, .46f), (-.3f, -.16f, .4f), (.56f, -.26f, .28f), (-.1f, .12f, .3f)],
        [(-.28f, -.1f, .46f), (.22f, -.2f, .38f), (.54f, -.28f, .28f), (.02f, .1f, .3f)],
        [(.32f, -.12f, .44f), (-.12f, -.2f, .38f), (-.5f, -.26f, .3f), (.06f, .1f, .3f)],
    ];

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE * ROWS, name: "Smoke") { Filter = TextureFilter.Mipmaps, Wrap = TextureWrap.Repeat };
        Parallel.For(0, SIZE * ROWS, y =>
        {
            for (int x = 0; x < SIZE * FORMS; x++)
            {
                Vector2 point = new Vector2(x % SIZE + .5f, y % SIZE + .5f) * 2 / SIZE - Vector2.One;
                float depth = DepthAt(s_Forms[y / SIZE * FORMS + x / SIZE], point);
                texture.SetPixel(x, y, new Color(Maths.Clamp01(depth - LOWEST), 0, SwirlAt(new Vector2(x, y) / SIZE), 1));
            }
        });
        return texture;
    }

    private static float DepthAt((float X, float Y, float Radius)[] billows, Vector2 point)
    {
        float sum = 0;
        foreach ((float x, float y, float radius) in billows)
            sum += MathF.Exp((radius - Vector2.Distance(point, new Vector2(x, y))) / MELT);
        return MELT * MathF.Log(sum + 1e-30f) - Maths.Smooth(.86f, 1, MathF.Max(MathF.Abs(point.X), MathF.Abs(point.Y)));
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
