namespace Ironvale.Engine;

/// <summary>
/// Paints the billows that smoke, dust and fire are made of: a few balls of very different sizes. For each point, it holds where on its ball it lies
/// (red and green), how long that ball lasts (blue) and how long the point does (alpha), so that the shader can shrink and light each ball.
/// </summary>
internal static class Billow
{
    /// <summary>The number of different ones in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, ROWS = 2;

    /// <summary>Added to alpha, which falls on beyond the outline: it can be drawn sharply at any size.</summary>
    private const float OUTSIDE = .1f;

    /// <summary>How far the outline of a ball and the light on it differ from those of a sphere.</summary>
    private const float UNEVEN = .035f, ROUGH = .5f;

    /// <summary>The middle and radius of each ball, the largest first. The first row is smoke, the second one low and wide dust.</summary>
    private static readonly (float X, float Y, float Radius)[][] s_Forms =
    [
        [(-.1f, -.14f, .6f), (.48f, .12f, .42f), (-.22f, .54f, .36f), (.3f, .64f, .22f), (.42f, -.58f, .27f), (-.74f, .2f, .19f)],
        [(.14f, .12f, .62f), (-.46f, -.22f, .43f), (.34f, -.56f, .34f), (-.5f, .46f, .27f), (-.08f, .78f, .18f)],
        [(.02f, -.3f, .57f), (.14f, .4f, .45f), (-.5f, .14f, .34f), (.66f, -.04f, .26f), (-.62f, -.5f, .22f), (-.3f, .7f, .2f)],
        [(-.18f, .16f, .58f), (.46f, -.2f, .46f), (-.36f, -.54f, .3f), (.42f, .5f, .31f), (-.76f, -.14f, .18f)],

        [(-.06f, -.12f, .46f), (.46f, -.24f, .34f), (-.54f, -.28f, .3f), (.8f, -.41f, .17f), (-.84f, -.44f, .13f), (.26f, .18f, .24f)],
        [(.2f, -.14f, .44f), (-.34f, -.2f, .38f), (.68f, -.34f, .24f), (-.76f, -.38f, .2f), (-.1f, .2f, .22f)],
        [(-.32f, -.12f, .46f), (.26f, -.26f, .32f), (.66f, -.36f, .22f), (-.8f, -.42f, .16f), (.04f, .14f, .2f)],
        [(.36f, -.14f, .44f), (-.14f, -.26f, .32f), (-.58f, -.34f, .24f), (.84f, -.45f, .13f), (.08f, .16f, .21f), (-.88f, -.48f, .1f)],
    ];

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE * ROWS, name: "Billow") { Filter = TextureFilter.Mipmaps };
        for (int form = 0; form < s_Forms.Length; form++)
        {
            for (int i = 0; i < SIZE * SIZE; i++)
            {
                (int x, int y) = (i % SIZE, i / SIZE);
                Color color = ColorAt(s_Forms[form], new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One);
                texture.SetPixel(x + form % FORMS * SIZE, y + form / FORMS * SIZE, color);
            }
        }

        return texture;
    }

    /// <summary>A point belongs to the ball that covers it longest, so the outlines of shrinking balls always meet where their surfaces do.</summary>
    private static Color ColorAt((float X, float Y, float Radius)[] balls, Vector2 point)
    {
        float longest = float.NegativeInfinity, lasts = 0;
        Vector2 place = default;
        foreach ((float x, float y, float radius) in balls)
        {
            Vector2 away = (point - new Vector2(x, y)) / radius;
            float angle = MathF.Atan2(away.Y, away.X);
            away *= 1 + UNEVEN * (MathF.Sin(angle * 3 + x * 20) + MathF.Sin(angle * 5 + y * 20));
            float whole = MathF.Pow(radius / balls[0].Radius, .75f), left = whole * (1 - away.Length());
            if (left > longest)
                (longest, lasts, place) = (left, whole, away);
        }

        place += ROUGH * new Vector2(Blot(point * 3.4f, 3) - .5f, Blot(point * 3.4f, 8) - .5f);
        place = place / MathF.Max(place.Length(), 1) * .5f + new Vector2(.5f);
        return new Color(place.X, place.Y, lasts, Maths.Clamp01(longest + OUTSIDE));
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
