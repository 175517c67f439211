namespace Ironvale.Messages;

public class AllianceDonationResponse : BaseServerResponse
{
    public long donationid;

    /// <summary>The card was refused, for whatever reason.</summary>
    public bool full;
    public int maxRequests;
    public int received;
    public long[]? cur;
}
