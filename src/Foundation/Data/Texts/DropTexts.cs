/*
 * Produces the remaining time of an offer and the title and description of a prize. The time is
 * cut down to its largest non-zero unit, so 26 hours left reads as 1 day, and less than one second
 * gives an empty text. Prize texts are found by item type, as a key that is then localized.
 */
namespace Ironvale.Game;

/// <summary>Localized texts for the contents of crates and lockers.</summary>
public static class DropTexts
{
    /// <summary>Names only the largest unit.</summary>
    public static string GetTimeLeftText(DateTime end) => (end - ServerTime.UtcNow) switch
    {
        { Ticks: <= 0 } => LocUtil.Localize("Text_Common_Expired"),
        { Days: > 0 } left => LocUtil.Localize("Text_Common_DayLeft", left.Days),
        { Hours: > 0 } left => LocUtil.Localize("Text_Common_HourLeft", left.Hours),
        { Minutes: > 0 } left => LocUtil.Localize("Text_Common_MinuteLeft", left.Minutes),
        { Seconds: > 0 } left => LocUtil.Localize("Text_Common_SecondLeft", left.Seconds),
        _ => "",
    };

    /// <summary>
    /// ItemName is looked up in a different table for each type. A row that isn't found gives an
    /// empty key.
    /// </summary>
    public static string GetTitleText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetTitleForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => ItemDB.Get(prize.ItemName)?.TextName ?? "",
        BuyoutItemType.Card => CardDB.GetCardDataByName(prize.ItemName)?.m_TextName ?? "",
        BuyoutItemType.Cargo => UI.Util.GetTitleForCargo(prize.ItemName),
        _ => "",
    });

    /// <summary>
    /// Mirrors the cases of GetTitleText; a new item type needs an arm in both.
    /// </summary>
    public static string GetDescriptionText(this BuyoutDropData prize) => LocUtil.Localize(prize.ItemType switch
    {
        BuyoutItemType.Currency => UI.Util.GetDescriptionForCurrency(prize.CurrencyType),
        BuyoutItemType.Item => ItemDB.Get(prize.ItemName)?.TextDescription ?? "",
        BuyoutItemType.Card => CardDB.GetCardDataByName(prize.ItemName)?.m_TextDescription ?? "",
        BuyoutItemType.Cargo => UI.Util.GetDescriptionForCargo(prize.ItemName),
        _ => "",
    });
}
