namespace Ironvale.Engine;

/// <summary>Lays out its children horizontally.</summary>
public sealed class Row() : LineGroup(Axis.Horizontal);
