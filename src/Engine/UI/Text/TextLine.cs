namespace Ironvale.Engine;

/// <summary>The characters of one line; the width is in pixels and excludes trailing whitespace.</summary>
internal readonly record struct TextLine(int Start, int End, float Width);
