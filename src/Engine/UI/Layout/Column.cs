namespace Ironvale.Engine;

/// <summary>Lays out its children vertically.</summary>
public sealed class Column() : LineGroup(Axis.Vertical);
