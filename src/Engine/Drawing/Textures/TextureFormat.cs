namespace Ironvale.Engine;

/// <summary>What a pixel holds.</summary>
public enum TextureFormat
{
    /// <summary>Four bytes: red, green, blue, opacity.</summary>
    Rgba,

    /// <summary>One byte: white with this opacity. For letters and masks.</summary>
    Alpha,

    /// <summary>One byte: read as red, green and blue.</summary>
    Grey,

    /// <summary>One 32-bit number, read as red.</summary>
    Float,

    /// <summary>A distance. Read by shaders as "how much of this point is not hidden". For render textures only.</summary>
    Depth,
}
