namespace Ironvale.Game;

/// <summary>An alliance on a leaderboard.</summary>
public abstract class LeaderboardAlliance : LeaderboardAllianceRecord, ILeaderboardEntry
{
    public string UniqueID => $"{AllianceID}";

    public string LeaderboardID { get; set; } = "";
}
