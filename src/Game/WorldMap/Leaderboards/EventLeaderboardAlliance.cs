namespace Ironvale.Game;

/// <summary>An alliance on the board of an event.</summary>
public sealed class EventLeaderboardAlliance : LeaderboardAlliance;
