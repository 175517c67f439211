namespace Ironvale.Engine;

/// <summary>The rasterization parameters of a glyph, in screen pixels.</summary>
/// <param name="Size">Size of the em square.</param>
/// <param name="Squeeze">Width as a fraction of the normal one.</param>
/// <param name="Slant">Degrees to the right.</param>
/// <param name="Shift">Sub-pixel offset to the right.</param>
/// <param name="Stroke">Thickens it by this much on all sides.</param>
internal readonly record struct GlyphStyle(float Size, float Squeeze, float Slant, float Shift, float Stroke);
