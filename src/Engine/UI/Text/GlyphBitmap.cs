namespace Ironvale.Engine;

/// <summary>A drawn letter: opacity row by row from the top.</summary>
/// <param name="Alpha">One byte a pixel.</param>
/// <param name="Width">In pixels.</param>
/// <param name="Height">In pixels.</param>
/// <param name="Left">First column as seen from the pen.</param>
/// <param name="Top">Upper edge above the base line.</param>
internal sealed record GlyphBitmap(byte[] Alpha, int Width, int Height, int Left, int Top);
