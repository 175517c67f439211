/*
 * Identifies a reward by event instance, progression component and reward; deserialization fails
 * if one is missing.
 */
namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.EVENT_CLAIM_PROGRESSION_REWARD"/>.</summary>
public class ClaimEventProgressionRewardRequest
{
    public required string eventInstanceID;
    public required string progressionComponentID;
    public required string rewardID;
}
