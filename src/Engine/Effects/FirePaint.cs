namespace Ironvale.Engine;

/// <summary>
/// Paints the fire of a shot. For each point, it holds how deep it lies within the whole fire (red), how deep within the licks that are left once that
/// has torn open (green), and soft blots without seams, with which the shader frays both (blue).
/// </summary>
internal static class FirePaint
{
    private const int SIZE = 128, BLOTS = 8;

    /// <summary>The points along a spike and along a lick, and the one of a spike at which its lick comes loose.</summary>
    private const int SPIKE = 9, LICK = 18, LOOSE = 4;

    /// <summary>They are drawn this much smaller, to leave room for what the shader moves.</summary>
    private const float MARGIN = 1.14f;

    /// <summary>How far spikes and core melt into each other.</summary>
    private const float MELT = .055f;

    /// <summary>Depths below this all look alike, so what is farther away doesn't count.</summary>
    private const float LOWEST = -.5f;

    private readonly record struct Ball(Vector2 Middle, float Radius);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE, SIZE, name: "Fire") { Wrap = TextureWrap.Repeat };
        List<Ball> whole = [], torn = [];
        AddSpikes(whole, torn);
        Parallel.For(0, SIZE, y => PaintRow(texture, y, whole, torn));
        return texture;
    }

    private static void PaintRow(Texture texture, int y, List<Ball> whole, List<Ball> torn)
    {
        for (int x = 0; x < SIZE; x++)
        {
            Vector2 at = (new Vector2(x + .5f, y + .5f) * 2 / SIZE - Vector2.One) * MARGIN;
            float blot = Blot(x, y, BLOTS) * .65f + Blot(x, y, BLOTS * 2) * .35f;
            texture.SetPixel(x, y, new Color(Encode(WholeAt(whole, at)), Encode(TornAt(torn, at)), blot, 1));
        }

        static float Encode(float depth) => Maths.Clamp01(depth - LOWEST);
    }

    /// <summary>They shoot down from the top, the longest in the middle.</summary>
    private static void AddSpikes(List<Ball> whole, List<Ball> torn)
    {
        const float DOWN = -MathF.PI / 2;
        var root = new Vector2(0, .72f);
        whole.Add(new Ball(root, .26f));
        torn.Add(new Ball(root - new Vector2(0, .1f), .2f));
        AddSpike(whole, torn, root, DOWN, 1.75f, .36f);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddSpike(whole, torn, root, DOWN + side * .5f, 1.3f, .27f);
            AddSpike(whole, torn, root, DOWN + side * 1.15f, .8f, .22f);
        }
    }

    /// <summary>What is left of it flies on in its direction.</summary>
    private static void AddSpike(List<Ball> whole, List<Ball> torn, Vector2 root, float angle, float length, float width)
    {
        Vector2 step = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / SPIKE;
        for (int i = 0; i <= SPIKE; i++)
            whole.Add(new Ball(root + step * i, width * MathF.Pow(1 - i / (float)SPIKE, .8f)));
        AddLick(torn, root + step * LOOSE, angle, length * .6f, width * .75f);
    }

    /// <summary>A drop with a pointed tip, bent like an S.</summary>
    private static void AddLick(List<Ball> balls, Vector2 place, float angle, float length, float width)
    {
        const float BELLY = .28f, BEND = .2f;
        for (int i = 0; i <= LICK; i++)
        {
            float share = i / (float)LICK, below = 1 - share / BELLY;
            float radius = below > 0 ? MathF.Sqrt(1 - below * below * .8f) : MathF.Pow((1 - share) / (1 - BELLY), .85f);
            balls.Add(new Ball(place, width * radius));
            angle += BEND * (share > .4f ? -3.4f : 2.6f) / LICK;
            place += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / LICK;
        }
    }

    private static float WholeAt(List<Ball> balls, Vector2 at)
    {
        float sum = .4f * MathF.Exp(LOWEST / MELT);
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
