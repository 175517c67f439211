namespace Ironvale.Engine;

/// <summary>
/// Paints the puffs that smoke, dust and steam are made of: round ones with a few large billows. For each point, it holds how light it is (red), and
/// how deep it lies within the outline (green).
/// </summary>
internal static class SmokePaint
{
    /// <summary>The number of different puffs in a row.</summary>
    public const int FORMS = 4;

    private const int SIZE = 128, ROWS = 2, DUST = 1;

    /// <summary>How far from the middle the billows sit, in radii of a puff.</summary>
    private const float SEAT = .5f;

    /// <summary>How soft the outline is, as a part of the depth that <see cref="Billows"/> tell apart.</summary>
    private const float RIM = .6f;

    /// <summary>How much less deep all is at the edge than in the middle, so that puffs stay round as they thin out.</summary>
    private const float ROUND = .72f;

    /// <summary>How ragged dust is.</summary>
    private const float TORN = .024f;

    /// <summary>The part of the texture with the puffs of smoke.</summary>
    public static Rect Clouds => Row(0);

    /// <summary>The part with the low and wide puffs of dust.</summary>
    public static Rect Dust => Row(DUST);

    public static Texture Paint()
    {
        var texture = new Texture(SIZE * FORMS, SIZE * ROWS, name: "Smoke") { Filter = TextureFilter.Mipmaps };
        Billows[] puffs = [.. Enumerable.Range(0, FORMS * ROWS).Select(static form => MakePuff(form, isLow: IsDust(form)))];
        Parallel.For(0, SIZE * ROWS, y =>
        {
            for (int x = 0; x < SIZE * FORMS; x++)
            {
                Vector2 sum = Vector2.Zero;
                for (int part = 0; part < 4; part++)
                {
                    Vector2 within = new(x % SIZE + .25f + part % 2 * .5f, y % SIZE + .25f + part / 2 * .5f);
                    int form = y / SIZE * FORMS + x / SIZE;
                    Vector2 point = within * 2 / SIZE - Vector2.One;
                    sum += PaintAt(puffs[form], IsDust(form) ? Billows.Fray(point, TORN, form) : point);
                }

                texture.SetPixel(x, y, new Color(sum.X / 4, sum.Y / 4, 0, 1));
            }
        });
        return texture;
    }

    /// <summary>Returns how light and how deep a point is.</summary>
    private static Vector2 PaintAt(Billows puff, Vector2 point)
    {
        float outwards = MathF.Min(point.LengthSquared(), 1);
        (float light, float depth, _) = puff.At(point, new Vector3(point, MathF.Sqrt(1 - outwards)));
        return new Vector2(light, MathF.Min(depth / RIM, 1) * (1 - ROUND * outwards));
    }

    private static bool IsDust(int form) => form / FORMS == DUST;

    private static Rect Row(int row) => new(0, row / (float)ROWS, 1, 1f / ROWS);

    private static Billows MakePuff(int form, bool isLow)
    {
        const int AROUND = 7, BEFORE = 3;
        var puff = new Billows(new Vector3(-.5f, .72f, .4f), melt: .06f, crease: .08f);
        Vector3 flat = isLow ? new Vector3(1.15f, .7f, .8f) : Vector3.One;
        puff.Add(Vector3.Zero, isLow ? .58f : .62f);
        Add(AROUND, SEAT, 0, .31f, .43f);
        Add(BEFORE, SEAT * .55f, .36f, .32f, .42f);
        return puff;

        void Add(int count, float away, float height, float least, float most)
        {
            for (int i = 0; i < count; i++)
            {
                (float sine, float cosine) = MathF.SinCos((i + .7f * ModelMaths.Chance(i, form * 7 + count)) * MathF.Tau / count + form);
                float radius = float.Lerp(least, most, ModelMaths.Chance(i, form * 7 + count + 3)) * (isLow ? .85f : 1);
                puff.Add(new Vector3(cosine * away, sine * away, height) * flat, radius);
            }
        }
    }
}
