namespace Ironvale.Engine;

/// <summary>Draws the borders and fillings of areas on the ground into a texture of their own.</summary>
internal static class AreaPaint
{
    private const int WIDTH = 512, BORDER = 64, FILLING = 128, HEIGHT = BORDER + FILLING;

    private static StampSheet? s_Sheet;

    public static bool Has(EffectStyle style) => style is >= EffectStyle.BorderBand and <= EffectStyle.FillingFrame;

    /// <summary>Draws the texture, which would take too long during a battle.</summary>
    public static void Prepare() => s_Sheet ??= Create();

    public static EffectStamp Get(EffectStyle style) => s_Sheet!.Get(PlaceOf(style));

    public static void Reset() => s_Sheet = null;

    /// <summary>The square of a style in the texture, in pixels: a row of borders, and one of the larger fillings.</summary>
    private static (int X, int Y, int Size) PlaceOf(EffectStyle style)
    {
        int border = style - EffectStyle.BorderBand, filling = style - EffectStyle.FillingStripes;
        return filling < 0 ? (border * BORDER, 0, BORDER) : (filling * FILLING, BORDER, FILLING);
    }

    private static StampSheet Create()
    {
        var sheet = new StampSheet(WIDTH, HEIGHT, "Areas");
        Parallel.ForEach(Enum.GetValues<EffectStyle>().Where(Has), style => sheet.Paint(
            PlaceOf(style),
            point => Paint(style, point)));
        return sheet;
    }

    private static Color Paint(EffectStyle style, Vector2 point) =>
        style < EffectStyle.FillingStripes ? BorderShapes.Paint(style, point) : FillingShapes.Paint(style, point);
}
