namespace Ironvale.Engine;

/// <summary>One letter of a text, ready to be placed.</summary>
/// <param name="Face">None for line ends.</param>
/// <param name="Glyph">Its number in the face.</param>
/// <param name="Look">How it is drawn.</param>
/// <param name="Advance">How far the pen moves, in pixels.</param>
/// <param name="Color">Its own colour from a tag; none takes the text's.</param>
/// <param name="Source">Its place in the string.</param>
/// <param name="Joint">What a line may do here.</param>
internal readonly record struct Letter(FontFace? Face, int Glyph, GlyphStyle Look, float Advance, Color? Color, int Source, LineBreak Joint);
