namespace Ironvale.Messages;

public class AllianceStorePurchaseResponse : StorePurchaseResponse
{
    public AllianceStoreItem? store_item;
    public CargoOpenedResult? cargo_item;
}
