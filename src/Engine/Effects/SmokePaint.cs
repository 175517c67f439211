namespace Ironvale.Engine;

/// <summary>
/// Paints the puffs that smoke, dust and steam are made of: a few domes that melt into one soft shape. For each point, it holds which way the surface
/// faces (red and green), how soon it wears away (blue) and how thick the puff is there (alpha).
/// </summary>
internal static class SmokePaint
{
    /// <summary>The number of different ones in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, ROWS = 2;

    /// <summary>The smaller, the more softly the domes melt into each other.</summary>
    private const float FIRMNESS = 7;

    /// <summary>How far the outline strays from that of the domes, and how strongly light and shade model them.</summary>
    private const float STRAY = .14f, RELIEF = .5f;

    /// <summary>The middle and radius of each dome. The first row is smoke, the second one low and wide dust.</summary>
    private static readonly (float X, float Y, float Radius)[][] s_Forms =
    [
        [(-.1f, -.1f, .64f), (.38f, .12f, .46f), (-.18f, .4f, .46f), (.28f, .46f, .36f), (.32f, -.42f, .4f), (-.48f, .1f, .36f)],
        [(.1f, .1f, .66f), (-.36f, -.18f, .5f), (.3f, -.42f, .44f), (-.4f, .36f, .42f), (.1f, .5f, .34f)],
        [(0, -.2f, .62f), (.14f, .34f, .54f), (-.4f, .1f, .46f), (.46f, 0, .4f), (-.34f, -.4f, .4f), (-.22f, .48f, .34f)],
        [(-.12f, .1f, .64f), (.36f, -.14f, .52f), (-.28f, -.4f, .44f), (.34f, .38f, .44f), (-.48f, -.1f, .36f)],

        [(-.06f, -.1f, .46f), (.42f, -.2f, .36f), (-.46f, -.22f, .36f), (.2f, .12f, .32f)],
        [(.18f, -.12f, .46f), (-.3f, -.16f, .4f), (.56f, -.26f, .28f), (-.1f, .12f, .3f)],
        [(-.28f, -.1f, .46f), (.22f, -.2f, .38f), (.54f, -.28f, .28f), (.02f, .1f, .3f)],
        [(.32f, -.12f, .44f), (-.12f, -.2f, .38f), (-.5f, -.26f, .3f), (.06f, .1f, .3f)],
    ];

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE * ROWS, name: "Smoke") { Filter = TextureFilter.Mipmaps };
        Parallel.For(0, s_Forms.Length, form =>
        {
            float[] heights = [.. Enumerable.Range(0, SIZE * SIZE).Select(i => HeightAt(s_Forms[form], PointOf(i % SIZE, i / SIZE), form))];
            float highest = heights.Max();
            for (int i = 0; i < SIZE * SIZE; i++)
            {
                (int x, int y) = (i % SIZE, i / SIZE);
                var slope = new Vector2(Height(x - 1, y) - Height(x + 1, y), Height(x, y - 1) - Height(x, y + 1)) * (RELIEF * SIZE / 4);
                Vector2 facing = slope / MathF.Max(slope.Length(), 1) * .5f + new Vector2(.5f);
                Vector2 point = PointOf(x, y);
                float wear = .8f * Blot(point * 2.2f, form + 11) + .2f * Blot(point * 4.6f, form + 31);
                texture.SetPixel(x + form % FORMS * SIZE, y + form / FORMS * SIZE, new Color(facing.X, facing.Y, wear, heights[i] / highest));
            }

            float Height(int x, int y) => MathF.Sqrt(heights[Math.Clamp(y, 0, SIZE - 1) * SIZE + Math.Clamp(x, 0, SIZE - 1)] / highest);
        });

        return texture;
    }

    private static Vector2 PointOf(int x, int y) => new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One;

    private static float HeightAt((float X, float Y, float Radius)[] domes, Vector2 point, int seed)
    {
        Vector2 strayed = point + STRAY * new Vector2(Blot(point * 3.2f, seed + 51) - .5f, Blot(point * 3.2f, seed + 71) - .5f);
        float sum = 0;
        foreach ((float x, float y, float radius) in domes)
            sum += MathF.Exp(FIRMNESS * radius * (1 - (strayed - new Vector2(x, y)).LengthSquared() / (radius * radius)));
        float edge = MathF.Max(MathF.Abs(point.X), MathF.Abs(point.Y));
        return MathF.Max(MathF.Log(sum), 0) * Maths.Smooth(1, .84f, edge);
    }

    /// <summary>Soft blots about a unit wide, from 0 to 1.</summary>
    private static float Blot(Vector2 at, int seed)
    {
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float across = Maths.Smooth(0, 1, at.X - x), up = Maths.Smooth(0, 1, at.Y - y);
        return float.Lerp(Row(y), Row(y + 1), up);

        float Row(int row) => float.Lerp(ModelMaths.Chance(x + seed * 31, row), ModelMaths.Chance(x + 1 + seed * 31, row), across);
    }
}
