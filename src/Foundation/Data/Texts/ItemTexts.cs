namespace Ironvale.Game;

/// <summary>Localized texts of items and prices.</summary>
public static class ItemTexts
{
    public static string GetLocalTextName(this ItemData item) => LocUtil.Localize(item.TextName);

    public static string GetLocalTextDescription(this ItemData item) => LocUtil.Localize(item.TextDescription);

    /// <summary>Returns the localized item name, or the key of the currency's title; empty if neither exists.</summary>
    public static string GetLocalNameByCostType(this CostData cost)
    {
        if (cost.CostType != CostType.Currency)
            return ItemDB.Get(cost.KeyValue)?.GetLocalTextName() ?? "";
        return Enum.TryParse(cost.KeyValue, out CurrencyType currency) ? UI.Util.GetTitleForCurrency(currency) : "";
    }
}
