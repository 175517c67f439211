/*
 * Joins an authored node to the runtime tree that owns it, so that callers can walk from node to
 * node without handling ids. Conditions and tracks are fetched once on construction, so the tree
 * must be able to supply them by then, while parent, children, pointer and opportunities are
 * looked up in the tree at each call.
 */
using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>A node of an <see cref="ActTreeRT"/>.</summary>
public sealed class ActNodeRT(Node node, ActTreeRT tree)
{
    private readonly ActConditionGroup? m_Conditions = tree.GetConditions(node.GetID());
    private readonly List<ActTrack>? m_Tracks = tree.GetTracks(node.GetID());

    public Node GetNode() => node;

    public string GetName() => node.GetName();

    public int GetID() => node.GetID();

    /// <summary>-1 without a <see cref="RandomCondition"/>.</summary>
    public float GetRandomWeight() => m_Conditions?.GetRandomWeight() ?? -1;

    public ActConditionGroup? GetConditions() => m_Conditions;

    public IReadOnlyList<ActTrack> GetTracks() => m_Tracks ?? (IReadOnlyList<ActTrack>)[];

    public ActNodeRT? GetParent() => tree.GetParent(GetID());

    public List<ActNodeRT>? GetChildren() => tree.GetChildren(GetID());

    public int GetChildCount() => GetChildren()?.Count ?? 0;

    public List<ActSequenceRT>? GetOpportunities() => tree.GetOpportunities(GetID());

    public bool IsPointer() => GetPointer() != null;

    public ActNodeRT? GetPointer() => tree.GetNode(node.GetPointerID());

    /// <summary>Searches this node and everything below it.</summary>
    public ActNodeRT? FindNode(int id) =>
        id == GetID() ? this : GetChildren()?.Select(child => child.FindNode(id)).FirstOrDefault(static found => found != null);

    /// <summary>
    /// A node without conditions passes. The weighted chance matters only when not polling.
    /// </summary>
    public bool EvaluateConditions(ActParams parameters, float weightedChance, bool polling) =>
        m_Conditions == null || (polling ? m_Conditions.PoleConditions(parameters) : m_Conditions.EvaluateConditions(parameters, weightedChance));

    public override string ToString() => node.ToString();
}
