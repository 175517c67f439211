namespace Ironvale.Messages;

/// <summary>The state of a map node.</summary>
public enum NodeState
{
    Useable,
    Unuseable,
    Complete,
    Incomplete,
}
