namespace Ironvale.Game;

/// <summary>All alliances by trophies.</summary>
public sealed class TrophyLeaderboardAllianceCollection() : TrophyLeaderboardCollection<TrophyLeaderboardAlliance>(
    "TXT_TrophyLeaderboard_Alliance_Title", ServerInterface.GetAllianceTrophyLeaderboard);
