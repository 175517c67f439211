namespace Ironvale.Engine;

/// <summary>Everything that makes the picture of a letter differ, in pixels of the screen.</summary>
/// <param name="Size">Of the em square.</param>
/// <param name="Squeeze">Width as a share of the normal one.</param>
/// <param name="Slant">Degrees to the right.</param>
/// <param name="Shift">Part of a pixel by which it stands further right.</param>
/// <param name="Stroke">Makes it fatter by so much on all sides.</param>
internal readonly record struct GlyphStyle(float Size, float Squeeze, float Slant, float Shift, float Stroke);
