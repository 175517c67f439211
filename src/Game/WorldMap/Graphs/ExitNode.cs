namespace Ironvale.Game.Graph;

/// <summary>Where a graph ends.</summary>
public abstract class ExitNode : Node;

/// <inheritdoc/>
public abstract class ExitNode<TContext> : ExitNode
    where TContext : class, INodeGraphContext;
