namespace Ironvale.Game;

/// <summary>All players by trophies.</summary>
public sealed class TrophyLeaderboardUserCollection() : TrophyLeaderboardCollection<TrophyLeaderboardUser>(
    "TXT_TrophyLeaderboard_User_Title", ServerInterface.GetUserTrophyLeaderboard);
