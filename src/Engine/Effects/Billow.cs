namespace Ironvale.Engine;

/// <summary>
/// Paints the cloud that <see cref="EffectStyle.Cloud"/> is made of: red says how light it is, and alpha which parts of it dissolve last.
/// </summary>
internal static class Billow
{
    private const int SIZE = 128;

    /// <summary>The width of its soft outline.</summary>
    private const float RIM = .05f;

    private static readonly Vector3 s_Light = Vector3.Normalize(new Vector3(-.62f, .62f, .42f));

    /// <summary>The balls it consists of: their middle, their radius, and how far they stand out.</summary>
    private static readonly (float X, float Y, float Radius, float Height)[] s_Balls =
    [
        (-.16f, .06f, .52f, .1f), (.3f, -.14f, .48f, .08f), (.12f, .42f, .4f, 0), (-.5f, -.2f, .36f, 0), (-.08f, -.5f, .38f, 0), (.58f, .26f, .3f, 0),
        (-.46f, .42f, .28f, 0), (.44f, -.54f, .24f, 0),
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
        float top = float.NegativeInfinity, cover = 0, light = 0;
        foreach ((float x, float y, float radius, float height) in s_Balls)
        {
            Vector2 away = point - new Vector2(x, y);
            float depth = radius * radius - away.LengthSquared();
            cover = MathF.Max(cover, Maths.Smooth(0, RIM, radius - away.Length()));
            if (depth < 0 || MathF.Sqrt(depth) + height < top)
                continue;
            top = MathF.Sqrt(depth) + height;
            light = Vector3.Dot(new Vector3(away, MathF.Sqrt(depth)) / radius, s_Light);
        }

        light = .6f * light + .5f * Vector2.Dot(point, new Vector2(s_Light.X, s_Light.Y)) + .04f;
        float tone = .5f * Maths.Smooth(-.08f, .03f, light) + .5f * Maths.Smooth(.34f, .44f, light);
        float lasting = .4f * Blot(point * 3.2f, 3) + .24f * Blot(point * 7, 9) + .38f * Maths.Clamp01(1 - point.Length());
        return new Color(tone, tone, tone, cover * float.Lerp(.1f, 1, Maths.Clamp01((lasting - .16f) / .5f)));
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
