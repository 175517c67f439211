namespace Ironvale.Game;

/// <summary>The amount, the icon and the text keys of a calendar day's reward.</summary>
public static class LoginCalendarGroupDayExtensions
{
    public static int GetShownQuantity(this LoginCalendarGroupDay day) => CargoRanges.GetPouchAmount(day.RewardCargoID) ?? day.GetRewardQuantity();

    public static Sprite? GetIconForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetIconForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);

    public static string GetTitleForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetTitleForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);

    public static string GetDescriptionForReward(this LoginCalendarGroupDay day) =>
        UI.Util.GetDescriptionForReward(day.RewardCargoID, day.ItemRewardID, day.GetRewardCurrencyType(), null);
}
