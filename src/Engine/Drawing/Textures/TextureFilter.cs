namespace Ironvale.Engine;

/// <summary>How a texture is sampled between its pixels.</summary>
public enum TextureFilter
{
    Point,
    Linear,

    /// <summary>Linear, with mipmaps.</summary>
    Mipmaps,
}
