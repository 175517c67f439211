/*
 * Returns the available store items, or null if the list is absent.
 */
namespace Ironvale.Messages;

public class GetStoreItemsResponse : BaseServerResponse
{
    public StoreItem[]? storeitems_available;
}
