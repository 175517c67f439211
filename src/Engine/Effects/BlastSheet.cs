namespace Ironvale.Engine;

/// <summary>
/// The pictures of fireballs, which the build of the content has painted. For each point, they hold how deep it lies within the fire (red), how light it
/// is (green), and how hot (blue). Earth has a texture of its own, in which blue tells clods from dust.
/// Above it is water, which the shader chooses by the tint.
/// </summary>
internal static class BlastSheet
{
    /// <summary>The number of different ones of each style, one above the other. Each is also shown mirrored.</summary>
    public const int FORMS = 2;

    /// <summary>From left to right; the shader knows it as well.</summary>
    public const int MOMENTS = 16;

    /// <summary>Earth and water.</summary>
    private const int MATTERS = 2;

    private const int STYLES = EffectStyle.LowFire - EffectStyle.Fire + 1;

    public static bool Has(EffectStyle style) => style is >= EffectStyle.Fire and <= EffectStyle.Earth;

    /// <summary>Returns the part of the texture with the first moment of a form.</summary>
    public static Rect Find(EffectStyle style, int form, bool isMirrored)
    {
        const float WIDTH = 1f / MOMENTS;
        bool isEarth = style == EffectStyle.Earth;
        float height = 1f / (isEarth ? FORMS * MATTERS : FORMS * STYLES);
        int row = isEarth ? form : (style - EffectStyle.Fire) * FORMS + form;
        return new Rect(isMirrored ? WIDTH : 0, row * height, isMirrored ? -WIDTH : WIDTH, height);
    }
}
