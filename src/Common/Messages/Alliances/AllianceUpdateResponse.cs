/*
 * Returns the cost of an update together with the alliance's details.
 */
namespace Ironvale.Messages;

public class AllianceUpdateResponse : BaseServerResponse
{
    public long cost;
    public AllianceInfo? allianceInfo;
}
