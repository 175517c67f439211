namespace Ironvale.Game;

/// <summary>The amount that a calendar day shows for its reward.</summary>
public static class LoginCalendarGroupDayExtensions
{
    public static int GetShownQuantity(this LoginCalendarGroupDay day) => CargoRanges.GetPouchAmount(day.RewardCargoID) ?? day.GetRewardQuantity();
}
