namespace Ironvale.Game.Graph;

/// <summary>Tests the tier of the played faction.</summary>
[NodeGraphObject("PVP Tier Req")]
public sealed class PvpTierRequirement() : WorldMapRequirement(highestLevel: 10)
{
    protected override bool MeetsRequirement(WorldMapGraphContext context) => IsInRange(context.PvpTier);
}
