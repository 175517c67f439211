namespace Ironvale.Game;

/// <summary>A player on an event leaderboard.</summary>
public sealed class EventLeaderboardUser : LeaderboardUser;
