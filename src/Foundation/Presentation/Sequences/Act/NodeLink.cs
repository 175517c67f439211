namespace Ironvale.Game.Act;

/// <summary>Makes one node the child of another.</summary>
public sealed class NodeLink
{
    public int m_ParentID;
    public int m_ChildID;

    public override string ToString() => $"NodeLink({m_ParentID},{m_ChildID})";
}
