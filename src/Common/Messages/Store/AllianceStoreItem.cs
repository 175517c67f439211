/*
 * Pairs a store item with its purchase count; store_item is text here, but an object in
 * AllianceStorePurchaseResponse.
 */
namespace Ironvale.Messages;

public class AllianceStoreItem
{
    public int id;
    public string store_item = "";
    public int num_purchased;
}
