namespace Ironvale.Engine;

/// <summary>
/// Paints the bursts of fire. For each point, it holds how deep it lies within the whole burst (red), how deep within the licks that are left once
/// that has torn open (green), and soft blots without seams, with which the shader frays both (blue).
/// </summary>
internal static class FirePaint
{
    /// <summary>The number of different ones in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, BLOTS = 8;

    /// <summary>The points along a tongue and along a lick, and the one of a tongue at which its lick comes loose.</summary>
    private const int TONGUE = 9, LICK = 18, LOOSE = 4;

    /// <summary>The burst is drawn this much smaller, to leave room for what the shader moves.</summary>
    private const float MARGIN = 1.14f;

    /// <summary>How far tongues and core melt into each other.</summary>
    private const float MELT = .055f;

    /// <summary>Depths below this all look alike, so what is farther away doesn't count.</summary>
    private const float LOWEST = -.5f;

    private static readonly Vector2 s_Core = new(0, -.14f);

    private readonly record struct Ball(Vector2 Middle, float Radius);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE, name: "Fire") { Wrap = TextureWrap.Repeat };
        for (int form = 0; form < FORMS; form++)
        {
            List<Ball> whole = [], torn = [];
            for (int i = 0, count = 9 + form % 2; i < count; i++)
                AddTongue(form, i, count, whole, torn);
            int left = form * SIZE;
            Parallel.For(0, SIZE, y => PaintRow(texture, left, y, whole, torn));
        }

        return texture;
    }

    private static void PaintRow(Texture texture, int left, int y, List<Ball> whole, List<Ball> torn)
    {
        for (int x = 0; x < SIZE; x++)
        {
            Vector2 at = (new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One) * MARGIN;
            float blot = Blot(x, y, BLOTS) * .65f + Blot(x, y, BLOTS * 2) * .35f;
            texture.SetPixel(left + x, y, new Color(Encode(WholeAt(whole, at)), Encode(TornAt(torn, at)), blot, 1));
        }

        static float Encode(float depth) => Maths.Clamp01(depth - LOWEST);
    }

    /// <summary>Tongues shoot out on all sides and bend upwards. What comes loose of them are licks whose tips point up.</summary>
    private static void AddTongue(int form, int index, int count, List<Ball> whole, List<Ball> torn)
    {
        float angle = (index + .6f * (Chance(0) - .5f)) / count * MathF.Tau + form;
        (float rise, float aside) = MathF.SinCos(angle);
        float length = float.Lerp(.6f, .9f, Chance(1)) + .12f * rise, width = float.Lerp(.19f, .27f, Chance(2));
        float curl = MathF.CopySign(float.Lerp(.6f, 1.6f, Chance(3)), aside) * (1 - MathF.Max(rise, 0) * .5f);
        Vector2 place = new Vector2(aside, rise) * .25f + s_Core;
        for (int i = 0; i <= TONGUE; i++)
        {
            float share = i / (float)TONGUE;
            whole.Add(new Ball(place, width * MathF.Pow(1 - share, .8f)));
            if (i == LOOSE)
            {
                float size = .85f + .3f * rise, upwards = MathF.Atan2(MathF.Sin(angle) * .5f + .75f, MathF.Cos(angle) * .5f);
                float far = length * float.Lerp(.5f, .8f, Chance(4)) * size, wide = width * float.Lerp(.45f, .75f, Chance(5)) * size;
                AddLick(torn, place, upwards, far, wide, Chance(6) - .5f);
            }

            angle += curl * share * 2 / TONGUE;
            place += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / TONGUE;
        }

        float Chance(int what) => ModelMaths.Chance(index * 7 + what, form + 40);
    }

    /// <summary>A drop with a pointed tip, bent like an S.</summary>
    private static void AddLick(List<Ball> balls, Vector2 place, float angle, float length, float width, float bend)
    {
        const float BELLY = .28f;
        for (int i = 0; i <= LICK; i++)
        {
            float share = i / (float)LICK, below = 1 - share / BELLY;
            float radius = below > 0 ? MathF.Sqrt(1 - below * below * .8f) : MathF.Pow((1 - share) / (1 - BELLY), .85f);
            balls.Add(new Ball(place, width * radius));
            angle += bend * (share > .4f ? -3.4f : 2.6f) / LICK;
            place += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / LICK;
        }
    }

    private static float WholeAt(List<Ball> balls, Vector2 at)
    {
        float sum = MathF.Exp((.52f - Vector2.Distance(at, s_Core)) / MELT);
        foreach (Ball ball in balls)
        {
            float depth = ball.Radius - Vector2.Distance(at, ball.Middle);
            if (depth > LOWEST)
                sum += .4f * MathF.Exp(depth / MELT);
        }

        return MELT * MathF.Log(sum);
    }

    private static float TornAt(List<Ball> balls, Vector2 at)
    {
        float depth = -1;
        foreach (Ball ball in balls)
            depth = MathF.Max(depth, ball.Radius - Vector2.Distance(at, ball.Middle));
        return depth;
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
