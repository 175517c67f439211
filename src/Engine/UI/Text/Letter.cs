namespace Ironvale.Engine;

/// <summary>One character of a text, ready for layout.</summary>
/// <param name="Face">Null for line breaks and invisible characters.</param>
/// <param name="Glyph">The glyph index in the face.</param>
/// <param name="Look">How it is rasterized.</param>
/// <param name="Advance">The advance width in pixels.</param>
/// <param name="Indent">The space in pixels before the glyph, included in the advance.</param>
/// <param name="Color">The colour from a tag; null uses the text's.</param>
/// <param name="Source">Its index in the string.</param>
/// <param name="Joint">Whether the line may break after it.</param>
internal readonly record struct Letter(
    FontFace? Face, int Glyph, GlyphStyle Look, float Advance, float Indent, Color? Color, int Source, LineBreak Joint);
