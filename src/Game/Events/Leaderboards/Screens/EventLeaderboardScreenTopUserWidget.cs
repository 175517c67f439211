namespace Ironvale.Game.UI;

/// <summary>The best player of a faction.</summary>
public sealed class EventLeaderboardScreenTopUserWidget : EventLeaderboardScreenTopWidget
{
    protected override string NobodyTextKey => "Text_Leaderboards_NoPlayerFound";
}
