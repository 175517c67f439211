namespace Ironvale.Game.Graph;

/// <summary>The start of a survival map.</summary>
public sealed class WorldMapEntryNode : EntryNode<WorldMapGraphContext>;
