namespace Ironvale.Engine;

/// <summary>How a texture is read between its pixels.</summary>
public enum TextureFilter
{
    Point,
    Linear,

    /// <summary>Linear, with smaller versions for what lies far away.</summary>
    Mipmaps,
}
