/*
 * Gives the abstract ClaimEventRewardResponse a concrete type for leaderboard rewards.
 */
namespace Ironvale.Messages;

public class ClaimLeaderboardRewardResponse : ClaimEventRewardResponse;
