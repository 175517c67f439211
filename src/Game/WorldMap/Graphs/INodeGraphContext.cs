namespace Ironvale.Game.Graph;

/// <summary>A player's situation on a graph: what requirements are tested against, and the state of each node.</summary>
public interface INodeGraphContext
{
    NodeState GetNodeState(Node node);

    void SetNodeComplete(NodeGraph graph, Node node);

    void SetNodeUnuseable(Node node);
}
