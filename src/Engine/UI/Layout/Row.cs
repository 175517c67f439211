namespace Ironvale.Engine;

/// <summary>Children side by side.</summary>
public sealed class Row() : LineGroup(Axis.Horizontal);
