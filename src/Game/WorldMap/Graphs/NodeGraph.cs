using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for maps that are crossed node by node, from an entry to an exit.</summary>
public abstract class NodeGraph : DataAsset
{
    /// <summary>All but the entry and the exit.</summary>
    [Authored] private List<Node> m_Nodes = [];
    [Authored] private List<Branch> m_Branches = [];

    [Authored] public EntryNode EntryNode { get; set; } = null!;

    [Authored] public ExitNode ExitNode { get; set; } = null!;

    public abstract Type EntryNodeType { get; }

    public abstract Type ExitNodeType { get; }

    public abstract Type BranchType { get; }

    public abstract Type RequirementType { get; }

    public abstract Type ContextType { get; }

    private IEnumerable<Node> AllNodes => GetNodes().Prepend(ExitNode).Prepend(EntryNode);

    public IEnumerable<Node> GetNodes() => m_Nodes.Forward();

    public IEnumerable<Node> GetNodesReverse() => m_Nodes.Backward();

    public IEnumerable<Branch> GetBranches() => m_Branches.Forward();

    public IEnumerable<Branch> GetBranchesReverse() => m_Branches.Backward();

    /// <summary>Each branch with its requirements, then entry, exit and the other nodes.</summary>
    public IEnumerable<NodeGraphObject> GetAllObjects() =>
        GetBranches().SelectMany(static branch => branch.GetRequirementsWithChildren().Prepend<NodeGraphObject>(branch)).Concat(AllNodes);

    public IEnumerable<NodeGraphObject> GetAllObjectsReverse() => GetAllObjects().Reverse();

    public void AddNode(Node node) => m_Nodes.AddUnique(node);

    public void RemoveNode(Node node) => m_Nodes.Remove(node);

    public bool ContainsNode(Node node) => m_Nodes.Contains(node);

    /// <summary>Doesn't find the entry or the exit.</summary>
    public Node? GetNode(string id) => m_Nodes.Find(node => node.ID == id);

    public T? GetNode<T>(string id)
        where T : Node => GetNode(id) as T;

    public void AddBranch(Branch branch) => m_Branches.AddUnique(branch);

    public void RemoveBranch(Branch branch) => m_Branches.Remove(branch);

    public bool ContainsBranch(Branch branch) => m_Branches.Contains(branch);

    /// <summary>Doesn't look into groups.</summary>
    public Branch? GetBranchFromRequirement(Requirement requirement) => m_Branches.Find(branch => branch.ContainsRequirement(requirement));

    /// <summary>Sets the parents, the owners of the requirements, and the nodes of the branches.</summary>
    public void Link()
    {
        foreach (NodeGraphObject item in GetAllObjects())
        {
            item.Parent = this;
            (item as IRequirementCollection)?.Requirements.ForEach(member => member.Owner = item);
        }

        foreach (Branch branch in m_Branches)
        {
            branch.InNode = Find(branch.InNodeID);
            branch.OutNode = Find(branch.OutNodeID);
        }

        Node Find(string id) => AllNodes.FirstOrDefault(node => node.ID == id)!;
    }

    /// <summary>Says why the graph can't be walked; null if it can.</summary>
    public string? FindFault()
    {
        if (AllNodes.CountBy(static node => node.ID).FirstOrDefault(static id => id.Value > 1).Key is { } twice)
            return $"has two nodes named {twice}";
        if (m_Branches.Find(static branch => branch.InNode == null || branch.OutNode == null) is { } loose)
            return $"lacks a node of branch {loose.ID}";
        if (AllNodes.FirstOrDefault(node => CanTraverseFrom(node, node)) is { } looped)
            return $"has a cycle through {looped.ID}";
        return null;
    }

    public JsonObject ToJson() => new()
    {
        ["ID"] = Name,
        ["Type"] = GetType().Name,
        ["EntryNodeID"] = EntryNode.ID,
        ["ExitNodeID"] = ExitNode.ID,
        ["Nodes"] = NodeGraphObject.ToJson(AllNodes),
        ["Branches"] = NodeGraphObject.ToJson(m_Branches),
    };

    public abstract IEnumerable<Type> GetValidNodeTypes();

    public abstract IEnumerable<Type> GetValidRequirementTypes();

    /// <summary>The nodes that can be played next, once for each way that leads to them.</summary>
    public abstract IEnumerable<Node> GetUseableNodes(INodeGraphContext context);

    /// <summary>True for a branch in either direction.</summary>
    public abstract bool BranchExists(Node a, Node b);

    /// <summary>The branches whose in-node it is: those that leave it.</summary>
    public abstract IEnumerable<Branch> GetInBranchesForNode(Node node);

    /// <summary>The branches whose out-node it is: those that arrive at it.</summary>
    public abstract IEnumerable<Branch> GetOutBranchesForNode(Node node);

    /// <summary>Adds every node that lies ahead, whatever the requirements and states.</summary>
    public abstract void GetTraversableNodesFrom(Node node, HashSet<Node> reached);

    public HashSet<Node> GetTraversableNodesFrom(Node node)
    {
        HashSet<Node> reached = [];
        GetTraversableNodesFrom(node, reached);
        return reached;
    }

    public abstract bool CanTraverseFrom(Node start, Node end);

    protected override void WhenEnabled() => Link();
}
