using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The two login calendars, mail and news on four tabs. It opens by itself, and stays open, while a day can be claimed.</summary>
public sealed partial class LoginRewardScreen : Screen, IArrangesHud
{
    private const int MAIL_PAGE = 2, NEWS_PAGE = 3;

    private int m_CurrentPage;
    private bool m_OpenedOnce;

    /// <summary>The calendars in the order of <see cref="CalendarType"/>, then mail and news.</summary>
    [Authored] public TabButton[] TabButtons { get; private set; } = [];
    [Authored] public BadgeNotification? MailBadgeRed { get; private set; }
    [Authored] public BadgeNotification? NewsBadgeTurquoise { get; private set; }

    [Authored] public Text? Title { get; private set; }
    [Authored, TextKey] public string[] PageTitles { get; private set; } = [];

    public static LoginRewardScreen? Get() => ScreenManager.Get().GetScreen<LoginRewardScreen>(ScreenType.LoginReward);

    public override bool CanClose() => m_ClaimableItems.Count == 0 && !m_IsClaiming;

    public void SwitchPage(int page)
    {
        m_CurrentPage = page;
        ChangeShownSubmenu(page);
        UpdateGrids();
    }

    public void ChangeShownSubmenu(int page)
    {
        TabButtons[page].Select();
        LocUtil.LocalizeAndAssignText(Title, PageTitles[page]);
    }

    public void CheckMailBadge() => MailBadgeRed!.Push(MailManager.Instance.Count);

    public void CheckNewsBadge() => NewsBadgeTurquoise!.Push(NewsManager.Instance.UnseenNewsCount());

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.Store);

    protected override void OnPostLoadStart()
    {
        if (Modes.Current != GameMode.Base || !EntryPrompts.Enabled)
            return;
        if (!LoginRewardManager.Instance.Refresh() && LoginRewardManager.Instance.IsDue)
            ScreenManager.Get().EnqueueScreen(ScreenType.LoginReward);
    }

    protected override void OnOpen()
    {
        PlayerBaseMoveManager.Instance?.ClearBuildingSelection();
        LoginRewardManager.Instance.Refresh();
        IsLeaving &= m_ClaimingAll.Count > 0;
        if (LoginRewardManager.Instance.FindOpenCalendar() is { } calendar)
        {
            SwitchPage((int)calendar);
            return;
        }

        SwitchPage(FindNewPage() ?? (m_OpenedOnce ? m_CurrentPage : MAIL_PAGE));
        m_OpenedOnce = true;
    }

    /// <summary>The claimable days can only be sorted above the screen once it has its place on the stack.</summary>
    protected override void OnOpenDone()
    {
        UpdateGrids();
        ContinueClaiming();
    }

    /// <summary>Midnight may pass while the page is open.</summary>
    protected override void TimeSlicedPostLoadUpdate()
    {
        if (IsOpen() && !m_IsClaiming && m_ClaimingAll.Count == 0)
            LoginRewardManager.Instance.Refresh();
    }

    /// <summary>A tab that stayed selected would mark the news as seen when the screen opens on a calendar.</summary>
    protected override void OnCloseDone() => TabButtons[m_CurrentPage].Deselect();

    protected override void WhenEnabled()
    {
        MailManager.OnMailReceived += OnMailReceived;
        MailManager.MailConsumedCallback += OnMailConsumed;
        NewsManager.OnNewsReceived += OnNewsReceived;
    }

    protected override void WhenDisabled()
    {
        MailManager.OnMailReceived -= OnMailReceived;
        MailManager.MailConsumedCallback -= OnMailConsumed;
        NewsManager.OnNewsReceived -= OnNewsReceived;
    }

    /// <summary>The page that the badge of the HUD's button promises.</summary>
    private static int? FindNewPage() =>
        MailManager.Instance.Count > 0 ? MAIL_PAGE : NewsManager.Instance.UnseenNewsCount() > 0 ? NEWS_PAGE : null;

    private void OnMailReceived(MailItem mail) => CheckMailBadge();

    private void OnMailConsumed(int id) => CheckMailBadge();

    private void OnNewsReceived(NewsItem item) => CheckNewsBadge();
}
