namespace Ironvale.Game;

/// <summary>Dresses the land beyond the limit up to which the player may build.</summary>
public sealed class SkirtSlave : SkirtManagerBase;
