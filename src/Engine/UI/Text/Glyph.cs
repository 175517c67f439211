namespace Ironvale.Engine;

/// <summary>Where a drawn letter lies in the atlas, and where it stands as seen from the pen, in pixels.</summary>
internal readonly record struct Glyph(Rect Uv, int Left, int Top, int Width, int Height)
{
    public bool IsBlank => Width == 0;
}
