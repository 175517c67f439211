namespace Ironvale.Game;

/// <summary>Checks design-table prices, which may name items and currencies, against what the player owns.</summary>
public static class CostDataUtility
{
    public static bool CanAfford(CostData? cost) => cost?.CostType switch
    {
        CostType.Item or CostType.Material =>
            ItemDB.TryGet(cost.KeyValue, out ItemData? item) && PlayerWallet.Get()!.GetItems().Quanitity(item) >= cost.Quantity,
        CostType.Currency =>
            Enum.TryParse(cost.KeyValue, out CurrencyType currency) && CurrencyManager.Instance.CanAffordCost(currency, cost.Quantity),
        _ => false,
    };

    public static bool CanAfford(IEnumerable<CostData>? costs) => costs != null && costs.All(CanAfford);
}
