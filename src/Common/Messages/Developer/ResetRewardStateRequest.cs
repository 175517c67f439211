namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.DEV_EVENT_RESET_REWARD_STATE_FOR_USER"/>.</summary>
public class ResetRewardStateRequest
{
    public required string eventInstanceID;
}
