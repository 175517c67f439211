/*
 * Describes one of AllianceDonationLogs.donations; unlike DonationStatus, it has the key coreid
 * and an int id.
 */
namespace Ironvale.Messages;

public class AllianceDonationRequest
{
    public int id;
    public string userid = "";
    public string coreid = "";
    public int maxRequests;
    public int received;
    public long elapsedTime;
}
