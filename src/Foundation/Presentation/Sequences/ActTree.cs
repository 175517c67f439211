using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>An authored sequence for a scene object: nodes with conditions that choose them and tracks that run while they play.</summary>
public class ActTree : DataAsset
{
    /// <summary>All but the root.</summary>
    public List<Node> m_Nodes = [];
    public List<NodeLink> m_NodeLinks = [];
    public List<NodeSequence> m_Opportunities = [];
    public List<ActCondition?> m_Conditions = [];
    public List<ActTrack?> m_Tracks = [];
    public string[] m_VarNames = [];
    public int[] m_VarValues = [];
    public Node m_RootNode = new() { m_ID = Node.ROOT_ID };
    public int m_NextNodeID = 1;

    public IReadOnlyList<Node> GetAllNodes() => m_Nodes;

    public IReadOnlyList<NodeLink> GetAllNodeLinks() => m_NodeLinks;

    public IReadOnlyList<NodeSequence> GetAllOpportunities() => m_Opportunities;

    public IReadOnlyList<ActCondition?> GetConditions() => m_Conditions;

    public IReadOnlyList<ActTrack?> GetTracks() => m_Tracks;

    public Node GetRootNode() => m_RootNode;

    /// <summary>Reads the id that an editor gives the next node, without taking it.</summary>
    public int DontGetNextNodeID() => m_NextNodeID;

    public Node? GetNode(int id) => m_Nodes.Find(node => node.m_ID == id);

    /// <summary>The kinds of conditions and tracks that an editor may offer for this tree.</summary>
    public virtual int GetContextMask() => int.MaxValue;
}
