namespace Ironvale.Engine;

/// <summary>
/// Paints the small fires of shots and hits. For each point, it holds how deep it lies within the whole fire (red), how deep within the licks that
/// are left once that has torn open (green), and soft blots without seams, with which the shader frays both (blue).
/// </summary>
internal static class FirePaint
{
    private const int FORMS = 3, SIZE = 128, BLOTS = 8;

    /// <summary>The points along a tongue and along a lick, and the one of a tongue at which its lick comes loose.</summary>
    private const int TONGUE = 9, LICK = 18, LOOSE = 4;

    /// <summary>They are drawn this much smaller, to leave room for what the shader moves.</summary>
    private const float MARGIN = 1.14f;

    /// <summary>How far tongues and core melt into each other.</summary>
    private const float MELT = .055f;

    /// <summary>Depths below this all look alike, so what is farther away doesn't count.</summary>
    private const float LOWEST = -.5f;

    private readonly record struct Ball(Vector2 Middle, float Radius);

    /// <summary>Returns the part of the texture with a small fire, or null if the style isn't one.</summary>
    public static Rect? Find(EffectStyle style)
    {
        int form = style switch { EffectStyle.Burst => 0, EffectStyle.Spray => 1, _ => -1 };
        return form < 0 ? null : new Rect(form / (float)FORMS, 0, 1f / FORMS, 1);
    }

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE, name: "Fire") { Wrap = TextureWrap.Repeat };
        PaintSmall(texture, 0, AddSmallBurst);
        PaintSmall(texture, 1, AddSpray);
        // Its blots fray the others as well; without them, a straight cut would run through some bursts.
        PaintSmall(texture, 2, static (_, _) => { });
        return texture;
    }

    private static void PaintSmall(Texture texture, int form, Action<List<Ball>, List<Ball>> add)
    {
        List<Ball> whole = [], torn = [];
        add(whole, torn);
        Parallel.For(0, SIZE, y => PaintRow(texture, form * SIZE, y, whole, torn));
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

    /// <summary>Few bent tongues of different lengths on all sides.</summary>
    private static void AddSmallBurst(List<Ball> whole, List<Ball> torn)
    {
        const float CURL = 1.3f;
        whole.Add(new Ball(new Vector2(0, -.06f), .46f));
        torn.Add(new Ball(Vector2.Zero, .3f));
        ReadOnlySpan<float> lengths = [.98f, .68f, 1.2f, .78f, 1.06f, .63f, .88f];
        for (int i = 0; i < lengths.Length; i++)
        {
            float angle = (i + .45f * (i % 2) + .2f) / lengths.Length * MathF.Tau;
            AddSmallTongue(whole, torn, Vector2.Zero, angle, lengths[i], .31f, i % 3 == 1 ? -CURL : CURL);
        }
    }

    /// <summary>Straight spikes that shoot down from the top, the longest in the middle.</summary>
    private static void AddSpray(List<Ball> whole, List<Ball> torn)
    {
        const float DOWN = -MathF.PI / 2;
        var root = new Vector2(0, .72f);
        whole.Add(new Ball(root, .26f));
        torn.Add(new Ball(root - new Vector2(0, .1f), .2f));
        AddSmallTongue(whole, torn, root, DOWN, 1.75f, .36f, 0);
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            AddSmallTongue(whole, torn, root, DOWN + side * .5f, 1.3f, .27f, 0);
            AddSmallTongue(whole, torn, root, DOWN + side * 1.15f, .8f, .22f, 0);
        }
    }

    /// <summary>What is left of it flies on in its direction.</summary>
    private static void AddSmallTongue(List<Ball> whole, List<Ball> torn, Vector2 root, float angle, float length, float width, float curl)
    {
        (Vector2 loose, float turned) = AddTongue(whole, root, angle, length, width, curl);
        AddLick(torn, loose, turned, length * .6f, width * .75f, .2f);
    }

    /// <summary>Returns where its lick comes loose, and its direction there.</summary>
    private static (Vector2 Loose, float Angle) AddTongue(List<Ball> whole, Vector2 place, float angle, float length, float width, float curl)
    {
        (Vector2, float) loose = default;
        for (int i = 0; i <= TONGUE; i++)
        {
            float share = i / (float)TONGUE;
            whole.Add(new Ball(place, width * MathF.Pow(1 - share, .8f)));
            if (i == LOOSE)
                loose = (place, angle);
            angle += curl * share * 2 / TONGUE;
            place += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * length / TONGUE;
        }

        return loose;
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
