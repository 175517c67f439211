namespace Ironvale.Engine;

/// <summary>Draws the borders and fillings of areas on the ground into a texture of their own.</summary>
internal static class AreaPaint
{
    private const int WIDTH = 512, BORDER = 64, FILLING = 128, ROWS = 4, HEIGHT = ROWS * BORDER + 2 * FILLING;

    private static Material? s_Material;

    public static bool Has(EffectStyle style) => style is >= EffectStyle.Broth and <= EffectStyle.Stripes;

    /// <summary>Draws the texture, which would take too long during a battle.</summary>
    public static void Prepare() => s_Material ??= Create();

    public static EffectStamp Get(EffectStyle style)
    {
        (int x, int y, int size) = PlaceOf(style);
        var area = new Rect((x + .5f) / WIDTH, (y + .5f) / HEIGHT, (size - 1f) / WIDTH, (size - 1f) / HEIGHT);
        return new EffectStamp(s_Material!, area);
    }

    public static void Reset() => s_Material = null;

    /// <summary>The square of a style in the texture, in pixels: rows of borders, and then the larger fillings.</summary>
    private static (int X, int Y, int Size) PlaceOf(EffectStyle style)
    {
        int index = style - EffectStyle.Broth, filling = style - EffectStyle.Swirl;
        return filling < 0
            ? (index * BORDER % WIDTH, index * BORDER / WIDTH * BORDER, BORDER)
            : (filling * FILLING % WIDTH, ROWS * BORDER + filling * FILLING / WIDTH * FILLING, FILLING);
    }

    private static Material Create()
    {
        var texture = new Texture(WIDTH, HEIGHT, name: "Areas");
        Parallel.ForEach(Enum.GetValues<EffectStyle>().Where(Has), style => Paint(texture, style));
        var material = new Material("Effect/Paint");
        material.SetTexture("_MainTex", texture);
        return material;
    }

    private static void Paint(Texture texture, EffectStyle style)
    {
        (int x, int y, int size) = PlaceOf(style);
        for (int i = 0; i < size * size; i++)
        {
            Vector2 point = new Vector2(i % size, i / size) * 2 / (size - 1) - Vector2.One;
            Color color = style < EffectStyle.Swirl ? BorderShapes.Paint(style, point) : FillingShapes.Paint(style, point);
            texture.SetPixel(x + i % size, y + i / size, color);
        }
    }
}
