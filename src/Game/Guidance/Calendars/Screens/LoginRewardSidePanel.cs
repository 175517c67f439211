/*
 * Both texts count in calendar days. Initialize fixes the calendar's last day and the wording for
 * its type, and CountDays can then be called alone whenever the claimed day moves on.
 */
namespace Ironvale.Game;

/// <summary>Shows a calendar's grand prize and how many days remain until it.</summary>
public sealed class LoginRewardSidePanel : LoginRewardView
{
    private string m_DaysLeftKey = "";
    private int m_LastDay;

    [Authored] public Text? DayCount { get; private set; }

    /// <summary>Shown while no day is open.</summary>
    [Authored] public SceneObject? Note { get; private set; }

    public void Initialize(CalendarType type, LoginCalendarGroupDay lastDay, LoginRewardProgress progress)
    {
        ShowReward(lastDay);
        LocUtil.AssignText(DayCount, LocUtil.LocalizeUpper("TXT_LOGIN_REWARD_DAY", lastDay.Day));
        m_DaysLeftKey = type == CalendarType.Weekly ? "TXT_LOGIN_REWARD_WEEKLY_SIDEPANEL" : "TXT_LOGIN_REWARD_MONTHLY_SIDEPANEL";
        m_LastDay = lastDay.Day;
        CountDays(progress);
    }

    /// <summary>
    /// Needs the key and last day that Initialize stores. With a last day of 7 and 3 days claimed,
    /// the title gets 4.
    /// </summary>
    public void CountDays(LoginRewardProgress progress) => LocUtil.LocalizeAndAssignText(Title, m_DaysLeftKey, m_LastDay - progress.claimed_day);
}
