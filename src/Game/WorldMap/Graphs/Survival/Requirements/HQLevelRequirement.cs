namespace Ironvale.Game.Graph;

/// <summary>Tests the level of the headquarters.</summary>
[NodeGraphObject("HQ Level Req")]
public sealed class HQLevelRequirement : WorldMapRequirement
{
    protected override bool MeetsRequirement(WorldMapGraphContext context) => IsInRange(context.HqLevel);
}
