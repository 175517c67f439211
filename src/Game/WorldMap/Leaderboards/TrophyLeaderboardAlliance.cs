/*
 * Tells the scroll list which widget shows an alliance and, by its rank, how large the row is.
 */
namespace Ironvale.Game;

/// <summary>An alliance on the trophy leaderboard.</summary>
public sealed class TrophyLeaderboardAlliance : LeaderboardAlliance, ScrollBox2DataSource, ScrollBox2SizeOverride
{
    Type ScrollBox2DataSource.ListItemType => typeof(UI.TrophyLeaderboardAllianceWidget);

    Vector2 ScrollBox2SizeOverride.Size => TrophyRow.SizeOf(Rank);
}
