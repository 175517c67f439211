/*
 * Lists donations as DonationStatus, not as the AllianceDonationRequest of AllianceDonationLogs.
 */
namespace Ironvale.Messages;

public class DonationLogResponse : BaseServerResponse
{
    public DonationStatus[]? donations;
}
