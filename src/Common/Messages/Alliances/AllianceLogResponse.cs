/*
 * Combines the log entries with the donations, both null unless set.
 */
namespace Ironvale.Messages;

public class AllianceLogResponse : BaseServerResponse
{
    public AllianceLog[]? logs;
    public AllianceDonationLogs? donations;
}
