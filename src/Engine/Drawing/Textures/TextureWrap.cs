namespace Ironvale.Engine;

/// <summary>How a texture is read outside of 0 to 1.</summary>
public enum TextureWrap
{
    Clamp,
    Repeat,
}
