namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.LEADERBOARD_CLAIM_EVENT_REWARD"/>.</summary>
public class ClaimEventLeaderboardRewardRequest
{
    public required string leaderboardID;
}
