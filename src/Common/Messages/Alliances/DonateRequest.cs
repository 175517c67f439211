namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_DONATE"/>.</summary>
public class DonateRequest
{
    public required long donationid;
}
