using Ironvale.Game.Act;

namespace Ironvale.Game;

/// <summary>Choosing the chain. None of this starts it; each operation returns whether a chain was found.</summary>
public sealed partial class ActSequencer
{
    public bool Initialize() => InitializeInternal("", Node.INVALID_ID);

    /// <summary>The name is that of a child of the root, whose conditions must hold.</summary>
    public bool InitializeWithNodeName(string name) => InitializeInternal(name, Node.INVALID_ID);

    /// <summary>Conditions are ignored on the way to that node.</summary>
    public bool InitializeWithNodeID(int id) => InitializeInternal("", id);

    private static bool TryProcess(ActParams parameters, string operation)
    {
        if (parameters.GetState() != ActParams.State.None)
        {
            Log.Error($".{operation}() Act params {parameters} have already been processed, they need to be reset before they can be used again");
            return false;
        }

        parameters.Process();
        return true;
    }

    private bool InitializeInternal(string forceNode, int nodeID) => TryProcess(m_Params, nameof(InitializeInternal)) && Sequence(forceNode, nodeID);

    private bool Sequence(string forceNode, int nodeID)
    {
        if (IsPlaying())
        {
            Log.Error($".Sequence() Why are you sequencing {m_Node.GetName()} when it's already playing? You need to call StopPlaying() first");
            return false;
        }

        if (m_Node.GetPointer() is { } pointed)
            return TryChild(pointed, 0, forceNode, nodeID);
        if (m_Node.GetChildren() is not { } children)
            return true;

        // A child without a weight counts as -1 and shifts the draw, so weighted children must not be mixed with others.
        float chance = Rng.Shared.Float(0, children.Sum(static child => MathF.Max(child.GetRandomWeight(), 0)));
        foreach (ActNodeRT child in children)
        {
            if (TryChild(child, chance, forceNode, nodeID))
                return true;
            chance -= child.GetRandomWeight();
        }

        return false;
    }

    private bool TryChild(ActNodeRT child, float chance, string forceNode, int nodeID)
    {
        bool fits = nodeID != Node.INVALID_ID
            ? child.FindNode(nodeID) != null
            : (forceNode.Length == 0 || child.GetName() == forceNode) && child.EvaluateConditions(m_Params, chance, polling: false);
        return fits && SwitchChild(child, m_Params, child.GetID() == nodeID ? Node.INVALID_ID : nodeID);
    }

    /// <summary>The current child is only interrupted once the new one has found a chain of its own.</summary>
    private bool SwitchChild(ActNodeRT child, ActParams parameters, int nodeID)
    {
        var sequencer = new ActSequencer(this, m_Tree, child, parameters);
        if (!sequencer.Sequence("", nodeID))
            return false;
        StopChild();
        m_ChildSequencer = sequencer;
        return true;
    }
}
