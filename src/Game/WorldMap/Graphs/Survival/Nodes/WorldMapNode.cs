namespace Ironvale.Game.Graph;

/// <summary>Base class for the stops between the start and the end of a survival map.</summary>
public abstract class WorldMapNode : Node;
