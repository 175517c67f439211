/*
 * Supplies interface colours and switches images and texts to greyscale. Colours come from the
 * loaded palette, with built-in tables as the fallback. The greyscale overloads all pass through
 * Grey, which swaps the material, and some then set the colour as well. One material is created on
 * first use and shared by all greyed graphics.
 */
namespace Ironvale.Game.UI;

/// <summary>Named colours, and greyscale for unavailable items.</summary>
public static partial class Util
{
    private const string GRAYSCALE = "UI/Grayscale";

    /// <summary>
    /// Indexed by the number of a ColorPreset, so both lists must keep the same order and length:
    /// BraskYellow is 8 and gives (253, 199, 50).
    /// </summary>
    private static readonly Color[] s_ColorPresets =
    [
        Bytes(0, 0, 0, 0), Bytes(124, 19, 44), Bytes(3, 129, 132), Bytes(153, 29, 53), Bytes(36, 168, 178),
        Bytes(36, 176, 255), Bytes(10, 26, 73), Bytes(61, 158, 180), Bytes(253, 199, 50), Bytes(36, 176, 255, 126),
        Bytes(153, 29, 53, 126), Bytes(223, 176, 44), Bytes(113, 25, 43), Bytes(27, 138, 164), Bytes(51, 73, 137),
    ];

    /// <summary>
    /// Indexed by the number of a Rarity.
    /// </summary>
    private static readonly Color[] s_RarityColors =
        [Bytes(112, 112, 112), Bytes(35, 172, 204), Bytes(196, 30, 81), Bytes(131, 43, 178), Bytes(0, 0, 0, 0)];

    private static Material? s_GreyscaleMat;

    /// <summary>
    /// Drops the cached material on a reset, so that the next greyed graphic creates a new one.
    /// </summary>
    static Util() => Host.OnReset(static () => s_GreyscaleMat = null);

    public enum ColorPreset
    {
        None,
        SkarnDarkRed,
        BraskDarkTeal,
        SkarnRed,
        BraskTeal,
        BraskBlue,
        SkarnDarkBlue,
        BraskLightBlue,
        BraskYellow,
        BraskBlueTrans,
        SkarnRedTrans,
        BraskPixelBigButtonColor,
        SkarnPixelBigButtonColor,
        BraskPixelButtonColor,
        SkarnPixelButtonColor,
    }

    /// <summary>Returns the palette's colour, or a built-in one before the palette has loaded.</summary>
    public static Color GetColorPreset(ColorPreset colorPreset) =>
        BraskColorManager.IsDoneLoading() && BraskColorManager.Get()!.TryGetColor(colorPreset, out Color color)
            ? color
            : s_ColorPresets[(int)colorPreset];

    /// <summary>
    /// The palette's rarity colours must follow Common in the order of Rarity, since the rarity is
    /// added as an offset.
    /// </summary>
    public static Color GetRarityColor(Rarity rarity) => BraskColorManager.IsDoneLoading()
        ? BraskColorManager.Get()!.GetColor(BraskColorManager.BraskColors.Common + (int)rarity)
        : s_RarityColors[(int)rarity];

    public static void SetGreyscale(Image image, bool grey) => Grey(image, grey);

    public static void SetGreyscale(Image image, bool grey, Color tint)
    {
        Grey(image, grey);
        // Turning grey off sets white, not the colour the image had before.
        image.Color = grey ? tint : Color.White;
    }

    /// <summary>A fully transparent tint counts as white.</summary>
    public static void SetGreyscale(Text text, bool grey, float lightness = 1, Color tint = default) =>
        SetGreyscale(text, grey, tint == default ? Color.White : tint, lightness);

    public static void SetGreyscale(Text text, bool grey, Color tint, float lightness = 1)
    {
        Grey(text, grey);
        Color color = grey ? tint : Color.White;
        // Lightness also applies when the text is not grey, and it scales all four components:
        // white at 0.5 becomes half transparent too.
        text.Color = Core.Util.Approximately(lightness, 1) ? color : (Color)((Vector4)color * lightness);
    }

    private static void Grey(Graphic graphic, bool grey)
    {
        if (grey && s_GreyscaleMat == null && Shader.Find(GRAYSCALE) is { } shader)
            s_GreyscaleMat = new Material(shader);
        // If the shader is missing, the graphic keeps its present material. Turning grey off needs
        // no shader and restores the default by setting null.
        if (grey && s_GreyscaleMat == null)
            Log.Error($"Unable to find Shader! {GRAYSCALE}");
        else
            graphic.SharedMaterial = grey ? s_GreyscaleMat : null;
    }

    private static Color Bytes(int red, int green, int blue, int alpha = 255) => new(red / 255f, green / 255f, blue / 255f, alpha / 255f);
}
