namespace Ironvale.Game;

/// <summary>A player on a trophy leaderboard.</summary>
public sealed class TrophyLeaderboardUser : LeaderboardUser, ScrollBox2DataSource
{
    Type ScrollBox2DataSource.ListItemType => typeof(UI.TrophyLeaderboardUserWidget);
}
