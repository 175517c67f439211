namespace Ironvale.Game.Graph;

/// <summary>The end of a survival map.</summary>
public sealed class WorldMapExitNode : ExitNode<WorldMapGraphContext>;
