namespace Ironvale.Game;

/// <summary>An alliance on an event leaderboard.</summary>
public sealed class EventLeaderboardAlliance : LeaderboardAlliance;
