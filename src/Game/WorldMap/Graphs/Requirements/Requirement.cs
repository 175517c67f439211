using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Base class for the tests that guard a branch.</summary>
public abstract class Requirement : NodeGraphObject
{
    /// <summary>The branch or group that holds it.</summary>
    public NodeGraphObject? Owner { get; internal set; }

    public abstract bool MeetsRequirements(INodeGraphContext context);

    public override JsonObject ToJson() =>
        With(base.ToJson(), ("OwnerID", Owner?.ID), ("Type", GetType().Name), ("IsGroup", this is RequirementGroup ? 1 : 0));
}

/// <summary>A single test; a context of another type never meets it.</summary>
public abstract class Requirement<TContext> : Requirement
    where TContext : class, INodeGraphContext
{
    public override bool MeetsRequirements(INodeGraphContext context) => context is TContext typed && MeetsRequirement(typed);

    protected abstract bool MeetsRequirement(TContext context);
}
