namespace Ironvale.Engine;

/// <summary>A rasterized glyph's region in the atlas and its offset from the pen position, in pixels.</summary>
internal readonly record struct Glyph(Rect Uv, int Left, int Top, int Width, int Height)
{
    public bool IsBlank => Width == 0;
}
