namespace Ironvale.Game.UI;

/// <summary>A short message that must be acknowledged, or closes itself after some seconds.</summary>
public sealed class NotificationPanel : Screen
{
    private const float NO_TIMER = -1;

    private bool m_Showing;
    private float m_Timer = NO_TIMER;
    private Action? m_Callback;

    [Authored] public Image? Panel { get; private set; }
    [Authored] public Text? Message { get; private set; }
    [Authored] public Text? TimerText { get; private set; }

    /// <summary>Ignored while another message is shown.</summary>
    public static void Notify(string message) =>
        ScreenManager.Get().OpenScreen<NotificationPanel>(ScreenType.NotificationPanel)?.ShowNotification(message);

    public void ShowNotification(string message, Action? callback = null) => Show(message, NO_TIMER, callback);

    public void ShowTimedNotification(string message, float seconds, Action? callback = null) => Show(message, seconds, callback);

    /// <summary>Bound to the button.</summary>
    public void CloseNotification() => Close();

    protected override void OnOpen() => Panel!.Object.Active = true;

    protected override void OnClose() => m_Timer = NO_TIMER;

    /// <summary>The message only counts as finished now, however it was closed, so its callback can show the next one.</summary>
    protected override void OnCloseDone()
    {
        m_Showing = false;
        Panel!.Object.Active = false;
        Action? callback = m_Callback;
        m_Callback = null;
        callback?.Invoke();
    }

    protected override void PostLoadUpdate()
    {
        if (!m_Showing || m_Timer <= 0)
            return;
        m_Timer -= Time.Step;
        ShowTime();
        if (m_Timer <= 0)
            CloseNotification();
    }

    private void Show(string message, float seconds, Action? callback)
    {
        if (m_Showing)
            return;
        m_Showing = true;
        m_Timer = seconds;
        m_Callback = callback;
        LocUtil.AssignText(Message, message);
        TimerText!.Object.Active = seconds > 0;
        if (seconds > 0)
            ShowTime();
        Open();
    }

    private void ShowTime() => LocUtil.AssignText(TimerText, $"{(int)m_Timer + 1}...");
}
