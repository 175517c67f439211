namespace Ironvale.Game;

/// <summary>What a node of the map allows.</summary>
public enum NodeState
{
    Useable,
    Unuseable,
    Complete,
    Incomplete,
}
