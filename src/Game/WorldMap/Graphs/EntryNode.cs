namespace Ironvale.Game.Graph;

/// <summary>Where a graph starts.</summary>
public abstract class EntryNode : Node;

/// <inheritdoc/>
public abstract class EntryNode<TContext> : EntryNode
    where TContext : class, INodeGraphContext;
