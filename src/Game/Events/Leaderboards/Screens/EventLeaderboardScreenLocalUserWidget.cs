/*
 * Treats an own entry with an empty UniqueID as no player, which makes the base class show
 * NobodyTextKey.
 */
namespace Ironvale.Game.UI;

/// <summary>The player's own standing.</summary>
public sealed class EventLeaderboardScreenLocalUserWidget : EventLeaderboardScreenLocalWidget
{
    protected override string NobodyTextKey => "Text_Leaderboards_NoPlayerFound";

    protected override bool IsPresent(ILeaderboardEntry own) => own.UniqueID.Length > 0;
}
