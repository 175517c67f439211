/*
 * Passes the context's player level to the inherited range test, by default 1 to 30.
 */
namespace Ironvale.Game.Graph;

/// <summary>Tests the player's level.</summary>
[NodeGraphObject("Player Level Req")]
public sealed class PlayerLevelRequirement : WorldMapRequirement
{
    protected override bool MeetsRequirement(WorldMapGraphContext context) => IsInRange(context.PlayerLevel);
}
