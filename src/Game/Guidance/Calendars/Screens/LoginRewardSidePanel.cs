namespace Ironvale.Game;

/// <summary>Shows a calendar's grand prize and how many days remain until it.</summary>
public sealed class LoginRewardSidePanel : LoginRewardView
{
    [Authored] public Text? DayCount { get; private set; }

    /// <summary>Shown while no day is open.</summary>
    [Authored] public SceneObject? Note { get; private set; }

    public void Initialize(CalendarType type, LoginCalendarGroupDay lastDay, LoginRewardProgress progress)
    {
        ShowReward(lastDay);
        LocUtil.AssignText(DayCount, LocUtil.LocalizeUpper("TXT_LOGIN_REWARD_DAY", lastDay.Day));
        string key = type == CalendarType.Weekly ? "TXT_LOGIN_REWARD_WEEKLY_SIDEPANEL" : "TXT_LOGIN_REWARD_MONTHLY_SIDEPANEL";
        LocUtil.LocalizeAndAssignText(Title, key, lastDay.Day - progress.claimed_day);
    }
}
