using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for the places of a graph.</summary>
public abstract class Node : NodeGraphObject
{
    public bool IsEntry => this is EntryNode;

    public bool IsExit => this is ExitNode;

    public override JsonObject ToJson() => With(base.ToJson(), ("Type", GetType().Name), ("IsEntry", IsEntry ? 1 : 0), ("IsExit", IsExit ? 1 : 0));
}
