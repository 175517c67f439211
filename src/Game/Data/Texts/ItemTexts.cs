namespace Ironvale.Game;

/// <summary>What players read about items and prices.</summary>
public static class ItemTexts
{
    public static string GetLocalTextName(this ItemData item) => LocUtil.Localize(item.TextName);

    public static string GetLocalTextDescription(this ItemData item) => LocUtil.Localize(item.TextDescription);

    /// <summary>What a price asks for, an item in the player's language or the key of a currency's title; empty when there is no such thing.</summary>
    public static string GetLocalNameByCostType(this CostData cost)
    {
        if (cost.CostType != CostType.Currency)
            return ItemDB.Get(cost.KeyValue)?.GetLocalTextName() ?? "";
        return Enum.TryParse(cost.KeyValue, out CurrencyType currency) ? UI.Util.GetTitleForCurrency(currency) : "";
    }
}
