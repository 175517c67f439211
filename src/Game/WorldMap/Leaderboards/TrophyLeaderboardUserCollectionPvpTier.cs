namespace Ironvale.Game;

/// <summary>The players of the local player's tier by trophies.</summary>
public sealed class TrophyLeaderboardUserCollectionPvpTier() : TrophyLeaderboardCollection<TrophyLeaderboardUser>(
    "TXT_TrophyLeaderboard_UserLeague_Title", ServerInterface.GetUserTrophyLeaderboardForPvpTier);
