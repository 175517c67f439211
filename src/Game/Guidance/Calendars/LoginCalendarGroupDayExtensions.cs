namespace Ironvale.Game;

/// <summary>What a calendar day pays and shows.</summary>
public static class LoginCalendarGroupDayExtensions
{
    public static int GetShownQuantity(this LoginCalendarGroupDay day) =>
        CargoRanges.GetPouchContent(day.RewardCargoID)?.Amount ?? day.GetRewardQuantity();

    /// <summary>The currency that the day pays, directly or as a pouch; null for items and other crates.</summary>
    public static (CurrencyType Type, int Amount)? GetCurrency(this LoginCalendarGroupDay day) =>
        day.GetRewardCurrencyType() is not CurrencyType.None and var currency
            ? (currency, day.m_CurrencyRewards[(int)currency])
            : CargoRanges.GetPouchContent(day.RewardCargoID);
}
