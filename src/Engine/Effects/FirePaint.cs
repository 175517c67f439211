namespace Ironvale.Engine;

/// <summary>
/// Paints the bursts of fire. For each point, it holds how deep it lies within the whole burst (red), how deep within the tongues that are left once
/// that has torn open (green), and soft blots without seams, with which the shader frays both (blue).
/// </summary>
internal static class FirePaint
{
    /// <summary>The number of different ones in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, BLOTS = 8, STEPS = 9;

    /// <summary>How far the surfaces of tongues and core melt into each other.</summary>
    private const float MELT = .05f;

    /// <summary>The place, half width and height above the outline, along the middle of a tongue.</summary>
    private readonly record struct Point(Vector2 Place, float Whole, float Torn);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE, name: "Fire") { Wrap = TextureWrap.Repeat };
        for (int form = 0; form < FORMS; form++)
        {
            Point[] tongues = [.. Enumerable.Range(0, 9 + form % 2).SelectMany(i => Tongue(form, i, 9 + form % 2))];
            for (int i = 0; i < SIZE * SIZE; i++)
            {
                (int x, int y) = (i % SIZE, i / SIZE);
                (float whole, float torn) = DepthAt(tongues, new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One);
                float blot = Blot(x, y, BLOTS) * .65f + Blot(x, y, BLOTS * 2) * .35f;
                texture.SetPixel(x + form * SIZE, y, new Color(Maths.Clamp01(whole + .5f), Maths.Clamp01(torn + .5f), blot, 1));
            }
        }

        return texture;
    }

    /// <summary>Tongues shoot out on all sides, and bend upwards the more the longer they are.</summary>
    private static IEnumerable<Point> Tongue(int form, int index, int count)
    {
        float angle = (index + .7f * (Chance(0) - .5f)) / count * MathF.Tau + form, rise = MathF.Sin(angle);
        float length = float.Lerp(.42f, .66f, Chance(1)) + .1f * rise, width = float.Lerp(.15f, .21f, Chance(2));
        float curl = (MathF.Cos(angle) >= 0 ? 1 : -1) * float.Lerp(.5f, 1.5f, Chance(3)) * (1 - MathF.Max(rise, 0) * .5f);
        Vector2 place = new Vector2(MathF.Cos(angle), rise) * .2f - new Vector2(0, .1f);
        for (int step = 0; step <= STEPS; step++)
        {
            float share = step / (float)STEPS, torn = MathF.Sin(MathF.PI * MathF.Pow(Maths.Clamp01((share - .3f) / .7f), .75f));
            yield return new Point(place, width * MathF.Pow(1 - share, .8f), width * .62f * torn - (share < .3f ? .3f - share : 0));
            angle += curl * share * 2 / STEPS;
            place += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / STEPS;
        }

        float Chance(int what) => ModelMaths.Chance(index * 7 + what, form + 40);
    }

    private static (float Whole, float Torn) DepthAt(Point[] tongues, Vector2 at)
    {
        float whole = MathF.Exp((.4f - (at + new Vector2(0, .1f)).Length()) / MELT), torn = -1;
        foreach (Point point in tongues)
        {
            float away = Vector2.Distance(at, point.Place);
            whole = MathF.Max(whole, 0) + MathF.Exp((point.Whole - away) / MELT) * .4f;
            torn = MathF.Max(torn, point.Torn - away);
        }

        return (MELT * MathF.Log(whole), torn);
    }

    /// <summary>From 0 to 1, repeating at the edges of the square.</summary>
    private static float Blot(int x, int y, int count)
    {
        float across = x * count / (float)SIZE, up = y * count / (float)SIZE;
        int column = (int)across, row = (int)up;
        return float.Lerp(Row(row), Row(row + 1), Maths.Smooth(0, 1, up - row));

        float Row(int at) => float.Lerp(Spot(column, at), Spot(column + 1, at), Maths.Smooth(0, 1, across - column));

        float Spot(int i, int j) => ModelMaths.Chance(i % count + count * 100, j % count);
    }
}
