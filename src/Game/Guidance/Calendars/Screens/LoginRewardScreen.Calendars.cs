using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The calendar pages. Days are claimed one after another, the oldest first.</summary>
public sealed partial class LoginRewardScreen
{
    private const int WEEK = 7;

    /// <summary>How long a finished calendar stays, so that the player sees the day ticked off.</summary>
    private const float STAY = 1.5f;

    private readonly Dictionary<CalendarType, List<LoginRewardItem>> m_RewardItems =
        Enum.GetValues<CalendarType>().ToDictionary(static type => type, static _ => new List<LoginRewardItem>());
    private readonly List<LoginRewardItem> m_ClaimableItems = [];
    private bool m_IsClaiming;

    /// <summary>The calendars whose open days are all being claimed; this continues after a crate has been shown.</summary>
    private List<CalendarType> m_ClaimingAll = [];

    [Authored] public LoginRewardItem? RewardItemPrefab { get; private set; }
    [Authored] public LoginRewardItem? WeeklyItemPrefab { get; private set; }
    [Authored] public Transform? MonthlyGrid { get; private set; }
    [Authored] public ScrollView? MonthlyScroll { get; private set; }
    [Authored] public Transform[] WeeklyGrids { get; private set; } = [];

    /// <summary>True once Back was pressed: the screen closes after the last claim.</summary>
    public bool IsLeaving { get; private set; }

    /// <summary>True until the last of several days has been claimed, also while the screen makes room for a day's crate.</summary>
    public bool IsClaimingAll => m_ClaimingAll.Exists(calendar => FindOldestDay(calendar) != null);

    /// <summary>By <see cref="CalendarType"/>, like the side panels.</summary>
    [Authored] public BadgeNotification[] RewardBadges { get; private set; } = [];
    [Authored] public LoginRewardSidePanel[] SidePanels { get; private set; } = [];

    /// <summary>Covers the page and claims all its open days.</summary>
    [Authored] public Button? ClaimableOverlay { get; private set; }

    public void UpdateGrids()
    {
        m_ClaimableItems.Clear();
        foreach (CalendarType type in Enum.GetValues<CalendarType>())
        {
            if (LoginRewardManager.Instance.GetDataForCalendar(type) is { } progress
                && LoginCalendarGroupDayDB.Instance.GetDaysForGroup(progress.groupid) is { Count: > 0 } days)
                ShowCalendar(type, days, progress);
        }

        ClaimableOverlay!.Object.Active = FindOldestDay((CalendarType)m_CurrentPage) != null;
        ClaimableOverlay.Interactable = m_ClaimingAll.Count == 0;
        CheckMailBadge();
        CheckNewsBadge();
    }

    public void ClaimOldestDay(CalendarType calendar)
    {
        if (m_IsClaiming || !IsOpen() || FindOldestDay(calendar) is not { } item)
            return;
        m_IsClaiming = true;
        RewardBadges[(int)calendar].Push(m_ClaimableItems.Count(open => open.Calendar == calendar) - 1);
        item.Claim();
    }

    public void OnOverlayClaimClicked()
    {
        ClaimableOverlay!.Interactable = false;
        m_ClaimingAll = [(CalendarType)m_CurrentPage];
        ContinueClaiming();
    }

    /// <summary>Bound to the back button, which can't close the screen while a day is open: the last claim closes it.</summary>
    public void ClaimAllAndLeave()
    {
        if (!IsOpen() || m_ClaimableItems.Count == 0)
            return;
        IsLeaving = true;
        m_ClaimingAll = [.. m_ClaimableItems.Select(static item => item.Calendar).Distinct()];
        SwitchPage((int)m_ClaimingAll[0]);
        ContinueClaiming();
    }

    /// <summary>Once this calendar has nothing left to claim, turns to the other one, and then to the mail if there is any.</summary>
    public void OnFinishClaim(LoginRewardItem item)
    {
        m_IsClaiming = false;
        m_ClaimableItems.Remove(item);
        bool isDone = FindOldestDay(item.Calendar) == null;
        if (isDone)
            m_ClaimingAll.Remove(item.Calendar);
        if (!IsOpen())
            return;

        if (!isDone || m_CurrentPage != (int)item.Calendar)
            SwitchPage(m_CurrentPage);
        else if (m_ClaimableItems is [var next, ..])
            TurnTo((int)next.Calendar);
        else if (IsLeaving)
            Close();
        else
            TurnTo(MailManager.Instance.Count > 0 ? MAIL_PAGE : m_CurrentPage);
        ContinueClaiming();
    }

    private void TurnTo(int page)
    {
        if (IsLeaving)
        {
            SwitchPage(page);
            return;
        }

        UpdateGrids();
        Run(TurnLater(page));
    }

    private IEnumerator TurnLater(int page)
    {
        int shown = m_CurrentPage;
        yield return Wait.Seconds(STAY);
        if (IsOpen() && m_CurrentPage == shown)
            SwitchPage(page);
    }

    private LoginRewardItem? FindOldestDay(CalendarType calendar) => m_ClaimableItems.Find(item => item.Calendar == calendar);

    private void ContinueClaiming()
    {
        if (m_ClaimingAll is [var calendar, ..])
            ClaimOldestDay(calendar);
    }

    private void ShowCalendar(CalendarType type, List<LoginCalendarGroupDay> days, LoginRewardProgress progress)
    {
        List<LoginRewardItem> items = m_RewardItems[type];
        while (items.Count < days.Count)
            items.Add(type == CalendarType.Monthly ? AddMonthly() : AddWeekly(days.Count, items.Count));
        foreach ((int index, LoginRewardItem item) in items.Index())
        {
            item.Object.Name = $"Day{index + 1}";
            item.Object.Active = index < days.Count;
            if (index < days.Count)
                item.Initialize(days[index], progress);
        }

        LoginRewardItem[] claimable = [.. items.Take(days.Count).Where(static item => item.IsClaimable())];
        m_ClaimableItems.AddRange(claimable);
        RewardBadges[(int)type].Push(claimable.Length);
        SidePanels[(int)type].Initialize(type, days[^1], progress);
        SidePanels[(int)type].Note!.Active = claimable.Length == 0;
        if (type == CalendarType.Monthly)
            ScrollToWeek(progress.cur_day / WEEK, (days.Count - 1) / WEEK);
    }

    private void ScrollToWeek(int week, int lastWeek)
    {
        float height = lastWeek == 0 ? 1 : Maths.Clamp01(1 - (week / (float)lastWeek));
        MonthlyScroll!.Position = new Vector2(0, height);
    }

    private LoginRewardItem AddMonthly() => World.Copy(RewardItemPrefab!, MonthlyGrid!);

    private LoginRewardItem AddWeekly(int totalDays, int currentDay)
    {
        int perRow = (totalDays + WeeklyGrids.Length - 1) / WeeklyGrids.Length;
        return World.Copy(WeeklyItemPrefab!, WeeklyGrids[currentDay / perRow]);
    }
}
