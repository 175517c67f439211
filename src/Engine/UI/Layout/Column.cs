namespace Ironvale.Engine;

/// <summary>Children below each other.</summary>
public sealed class Column() : LineGroup(Axis.Vertical);
