/*
 * Gives the abstract ClaimEventRewardResponse a concrete type for progression rewards.
 */
namespace Ironvale.Messages;

public class ClaimProgressionRewardResponse : ClaimEventRewardResponse;
