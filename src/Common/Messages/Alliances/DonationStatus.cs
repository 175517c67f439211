/*
 * Describes one donation in DonationLogResponse, with a long id and the key core_id.
 */
namespace Ironvale.Messages;

public class DonationStatus
{
    public long id;
    public string userid = "";
    public string core_id = "";
    public int maxRequests;
    public int received;
    public long elapsedTime;
}
