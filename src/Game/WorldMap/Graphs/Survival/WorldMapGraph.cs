/*
 * Answers which nodes of a survival map can be played next and which lie ahead at all, by
 * following branches from in-node to out-node. The first walk obeys requirements and node states,
 * the second ignores both. They compare node references, not ids, so Link must have resolved the
 * branches before.
 */
namespace Ironvale.Game.Graph;

/// <summary>The map of a survival track: battles, joined by branches that levels, tiers and cards open.</summary>
public sealed class WorldMapGraph : NodeGraph<WorldMapEntryNode, WorldMapExitNode, WorldMapBranch, WorldMapRequirement, WorldMapGraphContext>
{
    [Authored] private WorldMapGraphNodeDisplayData[] m_NodeData = [];

    public Template? GetPrefabForState<T>(NodeState state)
        where T : WorldMapNode => GetPrefabForState(typeof(T), state);

    /// <summary>An entry for a base class doesn't serve its subclasses.</summary>
    public Template? GetPrefabForState(Type kind, NodeState state) => Array.Find(m_NodeData, data => data.Type == kind)?.GetPrefab(state);

    public override IEnumerable<Type> GetValidNodeTypes() => TypeHelper.GetTypesDerivedFrom(typeof(WorldMapNode));

    /// <summary>
    /// The group is prepended by hand because it derives from RequirementGroup, not from
    /// WorldMapRequirement.
    /// </summary>
    public override IEnumerable<Type> GetValidRequirementTypes() =>
        TypeHelper.GetTypesDerivedFrom(typeof(WorldMapRequirement)).Where(static type => !type.IsAbstract).Prepend(typeof(WorldMapRequirementGroup));

    public override bool BranchExists(Node a, Node b) =>
        GetBranches().Any(branch => (branch.InNode, branch.OutNode) == (a, b) || (branch.InNode, branch.OutNode) == (b, a));

    public override IEnumerable<Branch> GetInBranchesForNode(Node node) => GetBranches().Where(branch => branch.InNode == node);

    public override IEnumerable<Branch> GetOutBranchesForNode(Node node) => GetBranches().Where(branch => branch.OutNode == node);

    public override void GetTraversableNodesFrom(Node node, HashSet<Node> reached)
    {
        foreach (Branch branch in GetInBranchesForNode(node))
        {
            // Add returns false for a node already reached, which ends the recursion even in a
            // cycle. The start is added only if a way leads back to it, and FindFault detects
            // cycles by this.
            if (reached.Add(branch.OutNode))
                GetTraversableNodesFrom(branch.OutNode, reached);
        }
    }

    public override bool CanTraverseFrom(Node start, Node end) => GetTraversableNodesFrom(start).Contains(end);

    /// <summary>
    /// Passes through complete nodes and stops at useable ones. If the entry leads to A, which is
    /// complete, and A leads to B, useable, and C, unuseable, the result is B.
    /// </summary>
    protected override IEnumerable<Node> GetUseableNodesFromParent(Node parent, WorldMapGraphContext context) => GetInBranchesForNode(parent)
        .Where(branch => branch.MeetsRequirements(context))
        .SelectMany(branch => context.GetNodeState(branch.OutNode) switch
        {
            NodeState.Useable => [branch.OutNode],
            NodeState.Complete => GetUseableNodesFromParent(branch.OutNode, context),
            _ => [],
        });
}
