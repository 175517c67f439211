namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_START_DONATION"/>.</summary>
public class StartDonationRequest
{
    public required string coreid;
}
