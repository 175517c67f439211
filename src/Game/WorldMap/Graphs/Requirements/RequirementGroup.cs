using System.Text.Json.Nodes;

namespace Ironvale.Game.Graph;

/// <summary>Combines requirements. Its rule applies to everything below it, also to the members of nested groups.</summary>
public abstract class RequirementGroup : Requirement, IRequirementCollection
{
    [Authored] public List<Requirement> Requirements { get; set; } = [];

    [Authored] public MeetRequirementType RequirementType { get; set; }

    public override bool MeetsRequirements(INodeGraphContext context) => this.Combine(this.GetRequirementsWithChildren(), context);

    public override JsonObject ToJson() => With(base.ToJson(), ("Requirements", ToJson(Requirements)), ("RequirementType", (int)RequirementType));
}

/// <inheritdoc/>
public abstract class RequirementGroup<TContext> : RequirementGroup
    where TContext : class, INodeGraphContext;
