namespace Ironvale.Messages;

/// <summary>The body of <see cref="Routes.ALLIANCE_STORE_BUY_ITEM"/>.</summary>
public class PurchaseAllianceStoreItemRequest
{
    public required string store_item;
}
