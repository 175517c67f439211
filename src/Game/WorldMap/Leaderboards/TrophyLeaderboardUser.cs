namespace Ironvale.Game;

/// <summary>A player on a board of trophies.</summary>
public sealed class TrophyLeaderboardUser : LeaderboardUser;
