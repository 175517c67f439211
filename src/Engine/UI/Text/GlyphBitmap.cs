namespace Ironvale.Engine;

/// <summary>A rasterized glyph.</summary>
/// <param name="Alpha">One byte per pixel, top row first.</param>
/// <param name="Width">In pixels.</param>
/// <param name="Height">In pixels.</param>
/// <param name="Left">The first column relative to the pen position.</param>
/// <param name="Top">The top edge above the baseline.</param>
internal sealed record GlyphBitmap(byte[] Alpha, int Width, int Height, int Left, int Top);
