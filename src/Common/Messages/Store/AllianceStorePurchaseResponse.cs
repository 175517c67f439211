/*
 * Adds the alliance store's item to the inherited cost, currencies and cargo.
 */
namespace Ironvale.Messages;

public class AllianceStorePurchaseResponse : StorePurchaseResponse
{
    public AllianceStoreItem? store_item;
}
