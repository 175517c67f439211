namespace Ironvale.Engine;

/// <summary>The materials of the <see cref="EffectStyle"/>s, generated on first use.</summary>
public static class EffectMaterials
{
    private const string ADD = "Effect/Add";
    private const string BLEND = "Effect/Blend";

    private static readonly Material?[] s_Materials = new Material?[Enum.GetValues<EffectStyle>().Length];

    public static Material Get(EffectStyle style) => s_Materials[(int)style] ??= style switch
    {
        EffectStyle.Flash => Create(ADD, 64, static p => Dot(p * 1.5f) + Dot(p * new Vector2(1, 5)) + Dot(p * new Vector2(6, 1.3f))),
        EffectStyle.Wave => Create(ADD, 64, static p => MathF.Pow(Maths.Smooth(.5f, .92f, p.Length()), 2) * Maths.Smooth(1, .92f, p.Length())),
        EffectStyle.Mist => Create(BLEND, 64, static p => Maths.Smooth(1, .62f, p.Length())),
        EffectStyle.Stain => Create(BLEND, 64, Stain),
        EffectStyle.Circle => Create(BLEND, 192, static p => Band(p, .935f, .995f) + (p.Length() < .96f ? .08f + .22f * p.LengthSquared() : 0)),
        EffectStyle.Brackets => Create(BLEND, 128, static p => Band(p, .84f, .99f) * Maths.Smooth(.24f, .27f, DistanceToAxes(p))),
        EffectStyle.Plus => Create(BLEND, 32, static p => Maths.Smooth(.34f, .24f, DistanceToAxes(p)) * Maths.Smooth(1, .9f, p.Length())),
        EffectStyle.Dashes => Create(BLEND, 128, DashedDisc),
        _ => Create(ADD, 64, Dot),
    };

    internal static void Reset() => Array.Clear(s_Materials);

    private static float Dot(Vector2 point) => MathF.Pow(MathF.Max(0, 1 - point.Length()), 2.2f);

    private static float Band(Vector2 point, float inner, float outer) =>
        Maths.Smooth(inner, inner + .015f, point.Length()) * Maths.Smooth(outer, outer - .015f, point.Length());

    /// <summary>The dark edges of the arcs keep them visible on pale ground, the faint fill does so for dark clothes on dark ground.</summary>
    private static Color DashedDisc(Vector2 point)
    {
        float share = MathF.Atan2(point.Y, point.X) / MathF.Tau * 6, gap = MathF.Abs(share - MathF.Round(share));
        float dash = Band(point, .78f, .93f) * Maths.Smooth(.09f, .13f, gap), edge = Band(point, .72f, .99f) * Maths.Smooth(.04f, .1f, gap);
        float fill = Maths.Smooth(.8f, .7f, point.Length());
        return Color.Lerp(Color.Lerp(new Color(1, 1, 1, .2f * fill), new Color(0, .05f, .1f, .5f), edge), Color.White, dash);
    }

    private static float DistanceToAxes(Vector2 point) => MathF.Min(MathF.Abs(point.X), MathF.Abs(point.Y));

    private static float Stain(Vector2 point)
    {
        float angle = MathF.Atan2(point.Y, point.X);
        float rim = .86f + .06f * MathF.Sin(angle * 5) + .04f * MathF.Sin(angle * 8 + 1) + .04f * MathF.Sin(angle * 13);
        return Maths.Smooth(rim, rim * .45f, point.Length());
    }

    private static Material Create(string shader, int size, Func<Vector2, float> opacity) =>
        Create(shader, size, point => new Color(1, 1, 1, Maths.Clamp01(opacity(point))), TextureFormat.Alpha);

    /// <param name="color">Of a point from (-1, -1) to (1, 1).</param>
    private static Material Create(string shader, int size, Func<Vector2, Color> color, TextureFormat format = TextureFormat.Rgba)
    {
        var texture = new Texture(size, size, format, "Effect");
        for (int i = 0; i < size * size; i++)
        {
            Vector2 point = new Vector2(i % size, i / size) * 2 / (size - 1) - Vector2.One;
            texture.SetPixel(i % size, i / size, color(point));
        }

        var material = new Material(shader);
        material.SetTexture("_MainTex", texture);
        return material;
    }
}
