namespace Ironvale.Game;

/// <summary>Localized texts for the contents of crates and lockers.</summary>
public static class DropTexts
{
    public static string GetTitleText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetTitleForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => ItemDB.Get(prize.ItemName)?.TextName ?? "",
        BuyoutItemType.Card => CardDB.GetCardDataByName(prize.ItemName)?.m_TextName ?? "",
        BuyoutItemType.Cargo => UI.Util.GetTitleForCargo(prize.ItemName),
        _ => "",
    });

    public static string GetDescriptionText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetDescriptionForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => ItemDB.Get(prize.ItemName)?.TextDescription ?? "",
        BuyoutItemType.Card => CardDB.GetCardDataByName(prize.ItemName)?.m_TextDescription ?? "",
        BuyoutItemType.Cargo => UI.Util.GetDescriptionForCargo(prize.ItemName),
        _ => "",
    });
}
