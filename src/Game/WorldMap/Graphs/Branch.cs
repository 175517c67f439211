using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>A way from its in-node to its out-node, open to those who meet its requirements.</summary>
public abstract class Branch : NodeGraphObject, IRequirementCollection
{
    /// <summary>Content names the nodes by id; the graph resolves them when it is loaded.</summary>
    [Authored] public string InNodeID { get; set; } = "";

    [Authored] public string OutNodeID { get; set; } = "";

    [Authored] public List<Requirement> Requirements { get; set; } = [];

    [Authored] public MeetRequirementType RequirementType { get; set; }

    public Node InNode { get; internal set; } = null!;

    public Node OutNode { get; internal set; } = null!;

    public bool MeetsRequirements(INodeGraphContext context) => this.Combine(Requirements, context);

    public override JsonObject ToJson() => With(
        base.ToJson(), ("InNodeID", InNodeID), ("OutNodeID", OutNodeID), ("Requirements", ToJson(Requirements)), ("RequirementType", (int)RequirementType));
}

/// <inheritdoc/>
public abstract class Branch<TContext> : Branch
    where TContext : class, INodeGraphContext;
