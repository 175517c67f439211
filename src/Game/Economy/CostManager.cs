namespace Ironvale.Game;

/// <summary>Maps the kinds of design-table prices to kinds of items.</summary>
public static class CostManager
{
    /// <summary>Currencies have no item type and map to <see cref="ItemType.Max"/>.</summary>
    public static ItemType ConvertToItemTypeByCostType(CostType type) => type switch
    {
        CostType.Item => ItemType.Consume,
        CostType.Material => ItemType.Material,
        _ => ItemType.Max,
    };
}
