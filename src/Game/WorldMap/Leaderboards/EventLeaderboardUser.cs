namespace Ironvale.Game;

/// <summary>A player on the board of an event.</summary>
public sealed class EventLeaderboardUser : LeaderboardUser;
