/*
 * Writes amount ranges and looks up the title and description of a prize. The item type of the
 * prize decides where its text key comes from: the UI helpers for currencies and cargo, the design
 * tables for items and cards. The key then goes through LocUtil.
 */
namespace Ironvale.Game;

/// <summary>What players read about the contents of crates and lockers.</summary>
public static class DropTexts
{
    /// <summary>"x 50" for a fixed amount, else "50 - 100".</summary>
    public static string ToText(this MinMax range) =>
        range.Min == range.Max ? range.MinToText() : $"{Util.FormatNumber(range.Min)} - {Util.FormatNumber(range.Max)}";

    /// <summary>
    /// Only the lower bound is shown: 50 to 100 reads "x 50" here.
    /// </summary>
    public static string MinToText(this MinMax range) => "x " + Util.FormatNumber(range.Min);

    /// <summary>
    /// A name without a row, like an item type without a case, yields an empty key instead of an
    /// exception.
    /// </summary>
    public static string GetTitleText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetTitleForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => DBManager.Tables.Items.Get(prize.ItemName)?.TextName ?? "",
        BuyoutItemType.Card => DBManager.Tables.GetCardDataByName(prize.ItemName)?.m_TextName ?? "",
        BuyoutItemType.Cargo => UI.Util.GetTitleForCargo(prize.ItemName),
        _ => "",
    });

    public static string GetDescriptionText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetDescriptionForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => DBManager.Tables.Items.Get(prize.ItemName)?.TextDescription ?? "",
        BuyoutItemType.Card => DBManager.Tables.GetCardDataByName(prize.ItemName)?.m_TextDescription ?? "",
        BuyoutItemType.Cargo => UI.Util.GetDescriptionForCargo(prize.ItemName),
        _ => "",
    });
}
