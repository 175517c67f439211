namespace Ironvale.Engine;

/// <summary>A run of letters on one line; width in pixels, without blanks at its end.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);
