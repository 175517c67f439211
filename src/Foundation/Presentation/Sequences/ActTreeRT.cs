/*
 * Turns the flat lists of an ActTree into lookups by node id for one owner. The constructor builds
 * nodes, conditions, tracks, links and opportunities in a fixed order, because later steps look up
 * what earlier ones stored. Initialize() must follow, to bind the copied conditions and tracks to
 * the owner's params. A lookup yields null for a node that has no entry of that kind.
 */
using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>One owner's instance of an <see cref="ActTree"/>, with its own conditions and tracks. Faults of the asset are logged and skipped.</summary>
public sealed class ActTreeRT
{
    private readonly ActTree m_SourceTree;
    private readonly Dictionary<int, ActNodeRT> m_Nodes = [];
    private readonly Dictionary<int, ActConditionGroup> m_Conditions = [];
    private readonly Dictionary<int, List<ActTrack>> m_Tracks = [];
    private readonly Dictionary<int, List<ActNodeRT>> m_Children = [];
    private readonly Dictionary<int, ActNodeRT> m_Parents = [];
    private readonly Dictionary<int, List<ActSequenceRT>> m_Opportunities = [];

    public ActTreeRT(ActTree source)
    {
        m_SourceTree = source;
        BuildTree();
    }

    public ActTree GetSourceTree() => m_SourceTree;

    public string GetName() => m_SourceTree.Name;

    /// <summary>
    /// The lookup finds the root because BuildTree() adds it before all other nodes, and a later
    /// node with the same id is rejected.
    /// </summary>
    public ActNodeRT GetRoot() => m_Nodes[m_SourceTree.GetRootNode().GetID()];

    public ActNodeRT? GetNode(int id) => m_Nodes.GetValueOrDefault(id);

    public ActNodeRT? GetParent(int id) => m_Parents.GetValueOrDefault(id);

    public List<ActNodeRT>? GetChildren(int id) => m_Children.GetValueOrDefault(id);

    public ActConditionGroup? GetConditions(int id) => m_Conditions.GetValueOrDefault(id);

    public List<ActTrack>? GetTracks(int id) => m_Tracks.GetValueOrDefault(id);

    public List<ActSequenceRT>? GetOpportunities(int id) => m_Opportunities.GetValueOrDefault(id);

    /// <summary>Binds conditions and tracks to their owner, and drops the tracks that refuse it.</summary>
    public void Initialize(ActParams parameters)
    {
        foreach ((int id, ActNodeRT node) in m_Nodes)
        {
            GetConditions(id)?.Initialize(this, node, parameters);
            // FindAll() initializes every track of the node first and collects the refusing ones
            // in a new list, so removing from the original inside the loop doesn't disturb the
            // enumeration. A node may be left with an empty list rather than null.
            foreach (ActTrack refused in GetTracks(id)?.FindAll(track => !track.Initialize(this, node, parameters)) ?? [])
            {
                m_Tracks[id].Remove(refused);
                World.Destroy(refused);
            }
        }
    }

    public void EditorRebuildTree(ActParams parameters)
    {
        // Without clearing, every node would be rejected as a duplicate and the lists would grow
        // by a second set. A sequencer made earlier still holds its old node, so a chain has to be
        // chosen again to use the new ones.
        m_Nodes.Clear();
        m_Conditions.Clear();
        m_Tracks.Clear();
        m_Children.Clear();
        m_Parents.Clear();
        m_Opportunities.Clear();
        BuildTree();
        Initialize(parameters);
    }

    private static T GetOrAdd<T>(Dictionary<int, T> byNode, int id)
        where T : new()
    {
        if (!byNode.TryGetValue(id, out T? value))
        {
            value = new T();
            byNode[id] = value;
        }

        return value;
    }

    /// <summary>The root is made first, so it has neither conditions nor tracks.</summary>
    private void BuildTree()
    {
        AddNode(m_SourceTree.GetRootNode());
        // Conditions and tracks keep state such as their node or whether they have started, so
        // each owner needs copies; shared ones would be overwritten by the next owner.
        foreach (ActCondition condition in SkipMissing(m_SourceTree.GetConditions(), "condition"))
            GetOrAdd(m_Conditions, condition.GetNodeID()).Add(World.Copy(condition));
        // Inactive tracks are left out for good: changing m_Active in the asset shows only after a
        // rebuild.
        foreach (ActTrack track in SkipMissing(m_SourceTree.GetTracks(), "track").Where(static track => track.IsActive()))
            GetOrAdd(m_Tracks, track.GetNodeID()).Add(World.Copy(track));
        foreach (Node node in m_SourceTree.GetAllNodes())
            AddNode(node);
        // Links and opportunities come after all nodes, since both resolve ids through GetNode()
        // and would drop those not yet added.
        foreach (NodeLink link in m_SourceTree.GetAllNodeLinks())
            AddLink(link);
        foreach (NodeSequence opportunity in m_SourceTree.GetAllOpportunities())
        {
            // An opportunity whose target doesn't exist is dropped without a message, unlike a
            // broken link.
            if (GetNode(opportunity.GetToID()) is { } target)
                GetOrAdd(m_Opportunities, opportunity.GetFromID()).Add(new ActSequenceRT(opportunity, target));
        }
    }

    private IEnumerable<T> SkipMissing<T>(IReadOnlyList<T?> entries, string kind)
        where T : class
    {
        foreach (T? entry in entries)
        {
            if (entry != null)
                yield return entry;
            else
                Log.Warning($"ActTreeRT.BuildTree() Null {kind} in tree {GetName()}.");
        }
    }

    private void AddNode(Node node)
    {
        // The first node with an id stays and later ones are dropped.
        if (!m_Nodes.TryAdd(node.GetID(), new ActNodeRT(node, this)))
            Log.Error($"{GetName()} ActTreeRT() Duplicate node ID {node.GetID()}");
    }

    private void AddLink(NodeLink link)
    {
        if (GetNode(link.m_ParentID) is not { } parent)
        {
            Log.Warning($"{GetName()} ActTreeRT() Link to invalid parent {link.m_ParentID}");
        }
        else if (GetNode(link.m_ChildID) is not { } child)
        {
            Log.Warning($"{GetName()} ActTreeRT() Link to invalid child {link.m_ChildID}");
        }
        else
        {
            GetOrAdd(m_Children, link.m_ParentID).Add(child);
            // The child is already listed under this parent when the check fails. With links 1 to
            // 3 and 2 to 3, node 3 is a child of both, but GetParent(3) stays 1.
            if (!m_Parents.TryAdd(link.m_ChildID, parent))
                Log.Error($"{GetName()} ActTreeRT() Node {link.m_ChildID} has multiple parents");
        }
    }
}
