namespace Ironvale.Game.Graph;

/// <summary>A way between two nodes of a survival map.</summary>
public sealed class WorldMapBranch : Branch<WorldMapGraphContext>;
