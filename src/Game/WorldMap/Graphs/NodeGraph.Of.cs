/*
 * Binds a graph to one family of classes by reporting its type arguments through the abstract type
 * properties of the base class. The search for playable nodes starts here at the entry node, and
 * the subclass does the walking.
 */
namespace Ironvale.Game.Graph;

/// <summary>A graph with its own classes of ends, branches, requirements and context.</summary>
public abstract class NodeGraph<TEntryNode, TExitNode, TBranch, TRequirement, TContext> : NodeGraph
    where TEntryNode : EntryNode<TContext>
    where TExitNode : ExitNode<TContext>
    where TBranch : Branch<TContext>
    where TRequirement : Requirement<TContext>
    where TContext : class, INodeGraphContext
{
    public override Type EntryNodeType => typeof(TEntryNode);

    public override Type ExitNodeType => typeof(TExitNode);

    public override Type BranchType => typeof(TBranch);

    public override Type RequirementType => typeof(TRequirement);

    public override Type ContextType => typeof(TContext);

    /// <summary>
    /// The cast throws for a context of another class, whereas a single requirement merely counts
    /// as unmet.
    /// </summary>
    public override IEnumerable<Node> GetUseableNodes(INodeGraphContext context) => GetUseableNodesFromParent(EntryNode, (TContext)context);

    protected abstract IEnumerable<Node> GetUseableNodesFromParent(Node parent, TContext context);
}
