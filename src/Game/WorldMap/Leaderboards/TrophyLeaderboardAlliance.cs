namespace Ironvale.Game;

/// <summary>An alliance on the trophy leaderboard.</summary>
public sealed class TrophyLeaderboardAlliance : LeaderboardAlliance, ScrollBox2DataSource
{
    Type ScrollBox2DataSource.ListItemType => typeof(UI.TrophyLeaderboardAllianceWidget);
}
