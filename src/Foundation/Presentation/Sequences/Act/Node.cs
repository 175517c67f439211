namespace Ironvale.Game.Act;

/// <summary>An authored node of an <see cref="ActTree"/>. The tree's links define the hierarchy; the ids here only serve editors.</summary>
public sealed class Node
{
    public const int INVALID_ID = -1;
    public const int ROOT_ID = 0;

    public List<int> m_ChildIDs = [];
    public string m_Name = "";
    public int m_ID = INVALID_ID;
    public int m_ParentID = INVALID_ID;

    /// <summary>Another node that is played in place of this one's children.</summary>
    public int m_PointerID = INVALID_ID;

    public IReadOnlyList<int> GetChildIDs() => m_ChildIDs;

    public string GetName() => m_Name;

    public int GetID() => m_ID;

    public int GetParentID() => m_ParentID;

    public int GetPointerID() => m_PointerID;

    public override string ToString() => $"Node({m_Name} : {m_ID})";
}
