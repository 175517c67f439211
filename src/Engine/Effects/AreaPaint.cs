namespace Ironvale.Engine;

/// <summary>Draws the borders, signs and fillings of areas on the ground into a texture of their own.</summary>
internal static class AreaPaint
{
    private const int WIDTH = 512, BORDER = 64, FILLING = 128, ROWS = 5, HEIGHT = ROWS * BORDER + 3 * FILLING;

    private static StampSheet? s_Sheet;

    public static bool Has(EffectStyle style) => style is >= EffectStyle.BorderBroth and <= EffectStyle.FillingFrame;

    /// <summary>Draws the texture, which would take too long during a battle.</summary>
    public static void Prepare() => s_Sheet ??= Create();

    public static EffectStamp Get(EffectStyle style) => s_Sheet!.Get(PlaceOf(style));

    public static void Reset() => s_Sheet = null;

    /// <summary>The square of a style in the texture, in pixels: rows of borders and signs, and then the larger fillings.</summary>
    private static (int X, int Y, int Size) PlaceOf(EffectStyle style)
    {
        int index = style - EffectStyle.BorderBroth, filling = style - EffectStyle.FillingSwirl;
        return filling < 0
            ? (index * BORDER % WIDTH, index * BORDER / WIDTH * BORDER, BORDER)
            : (filling * FILLING % WIDTH, ROWS * BORDER + filling * FILLING / WIDTH * FILLING, FILLING);
    }

    private static StampSheet Create()
    {
        var sheet = new StampSheet(WIDTH, HEIGHT, "Areas");
        Parallel.ForEach(Enum.GetValues<EffectStyle>().Where(Has), style => sheet.Paint(
            PlaceOf(style),
            point => Paint(style, point)));
        return sheet;
    }

    private static Color Paint(EffectStyle style, Vector2 point) => style switch
    {
        < EffectStyle.SignCross => BorderShapes.Paint(style, point),
        < EffectStyle.FillingSwirl => SignShapes.Paint(style, point),
        _ => FillingShapes.Paint(style, point),
    };
}
