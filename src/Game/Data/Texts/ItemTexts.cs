namespace Ironvale.Game;

/// <summary>What players read about items and prices.</summary>
public static class ItemTexts
{
    public static string GetTextName(this ItemData item) => LocUtil.Localize(item.TextName);

    public static string GetTextDescription(this ItemData item) => LocUtil.Localize(item.TextDescription);

    /// <summary>What a price asks for, an item in the player's language or the key of a currency's title; empty when there is no such thing.</summary>
    public static string GetLocalName(this CostData cost)
    {
        if (cost.CostType != CostType.Currency)
            return DBManager.Tables.Items.Get(cost.KeyValue)?.GetTextName() ?? "";
        return Enum.TryParse(cost.KeyValue, out CurrencyType currency) ? UI.Util.GetTitleForCurrency(currency) : "";
    }
}
