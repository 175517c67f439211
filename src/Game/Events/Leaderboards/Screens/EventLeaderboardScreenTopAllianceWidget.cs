namespace Ironvale.Game.UI;

/// <summary>The best alliance of a faction.</summary>
public sealed class EventLeaderboardScreenTopAllianceWidget : EventLeaderboardScreenTopWidget
{
    protected override string NobodyTextKey => "Text_Leaderboards_NoAllianceFound";
}
