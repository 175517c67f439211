namespace Ironvale.Game.Graph;

/// <summary>A group of requirements on a survival map.</summary>
[NodeGraphObject("Group"), AllowMultipleRequirement]
public sealed class WorldMapRequirementGroup : RequirementGroup<WorldMapGraphContext>;
