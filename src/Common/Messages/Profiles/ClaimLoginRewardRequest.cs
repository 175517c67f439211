namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.LOGIN_REWARD_COLLECT_REWARD"/>.</summary>
public class ClaimLoginRewardRequest
{
    public required string calendarid;
}
