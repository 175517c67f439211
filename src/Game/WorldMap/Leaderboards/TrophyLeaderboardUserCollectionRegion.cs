namespace Ironvale.Game;

/// <summary>The players of the local player's region by trophies.</summary>
public sealed class TrophyLeaderboardUserCollectionRegion() : TrophyLeaderboardCollection<TrophyLeaderboardUser>(
    "TXT_TrophyLeaderboard_UserRegion_Title", ServerInterface.GetUserTrophyLeaderboardForRegion);
