namespace Ironvale.Engine;

/// <summary>The pixel format of a texture.</summary>
public enum TextureFormat
{
    /// <summary>Four bytes: red, green, blue, alpha.</summary>
    Rgba,

    /// <summary>One byte of alpha, sampled as white. For glyphs and masks.</summary>
    Alpha,

    /// <summary>One byte, sampled as red, green and blue.</summary>
    Grey,

    /// <summary>Depth, sampled with comparison for shadows. Render textures only.</summary>
    Depth,
}
