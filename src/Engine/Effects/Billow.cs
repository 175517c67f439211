namespace Ironvale.Engine;

/// <summary>
/// Paints the cloud that <see cref="EffectStyle.Cloud"/> is made of: red says how light it is, and alpha which parts of it dissolve last;
/// green says the same of fire, which tears.
/// </summary>
internal static class Billow
{
    private const int SIZE = 128;

    /// <summary>How far its balls flow into each other at the outline.</summary>
    private const float MELT = .05f;

    /// <summary>How deep inside the outline it lasts longest.</summary>
    private const float DEPTH = .62f;

    private static readonly Vector3 s_Light = Vector3.Normalize(new Vector3(-.62f, .62f, .42f));

    /// <summary>The balls it consists of: their middle, radius, and how far they stand out. A large one makes them one shape.</summary>
    private static readonly (float X, float Y, float Radius, float Height)[] s_Balls =
    [
        (-.04f, .04f, .6f, .1f), (.48f, .08f, .36f, 0), (-.44f, -.24f, .36f, 0), (.2f, -.44f, .36f, 0), (.24f, .5f, .32f, 0), (-.34f, .44f, .36f, 0),
        (-.6f, .12f, .26f, 0), (-.14f, -.54f, .28f, 0), (.52f, -.24f, .26f, 0),
    ];

    public static Texture Paint()
    {
        var texture = new Texture(SIZE, SIZE, name: "Billow") { Filter = TextureFilter.Mipmaps };
        for (int i = 0; i < SIZE * SIZE; i++)
            texture.SetPixel(i % SIZE, i / SIZE, ColorAt(new Vector2(i % SIZE, i / SIZE) * 2 / (SIZE - 1) - Vector2.One));
        return texture;
    }

    private static Color ColorAt(Vector2 point)
    {
        float top = float.NegativeInfinity, melted = 0, light = 0;
        foreach ((float x, float y, float radius, float height) in s_Balls)
        {
            Vector2 away = point - new Vector2(x, y);
            float depth = radius * radius - away.LengthSquared();
            melted += MathF.Exp((radius - away.Length()) / MELT);
            if (depth < 0 || MathF.Sqrt(depth) + height < top)
                continue;
            top = MathF.Sqrt(depth) + height;
            light = Vector3.Dot(new Vector3(away, MathF.Sqrt(depth)) / radius, s_Light);
        }

        light = .5f * light + .6f * Vector2.Dot(point, new Vector2(s_Light.X, s_Light.Y)) + .06f;
        float tone = .5f * Maths.Smooth(-.14f, 0, light) + .5f * Maths.Smooth(.3f, .44f, light);
        float inside = MELT * MathF.Log(melted) - .02f;
        float lasting = inside / DEPTH * (.62f + .76f * Blot(point * 2.1f + new Vector2(7), 3));
        return new Color(tone, Maths.Clamp01(lasting * (.55f + .9f * Blot(point * 4.6f, 9))), 0, Maths.Clamp01(lasting));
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
