namespace Ironvale.Game;

/// <summary>A player on a trophy leaderboard.</summary>
public sealed class TrophyLeaderboardUser : LeaderboardUser;
