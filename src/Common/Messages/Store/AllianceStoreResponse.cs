/*
 * Returns the alliance store's items with one elapsed time for the list.
 */
namespace Ironvale.Messages;

public class AllianceStoreResponse : BaseServerResponse
{
    public long elapsedTime;
    public AllianceStoreItem[]? items;
}
