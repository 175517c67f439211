namespace Ironvale.Game;

/// <summary>An alliance on the board of trophies.</summary>
public sealed class TrophyLeaderboardAlliance : LeaderboardAlliance;
