/*
 * Treats an own entry without a positive alliance ID as no alliance, which makes the base class
 * show NobodyTextKey.
 */
namespace Ironvale.Game.UI;

/// <summary>The standing of the player's alliance.</summary>
public sealed class EventLeaderboardScreenLocalAllianceWidget : EventLeaderboardScreenLocalWidget
{
    protected override string NobodyTextKey => "Text_Alliance_None";

    protected override bool IsPresent(ILeaderboardEntry own) => own.AllianceID > 0;
}
