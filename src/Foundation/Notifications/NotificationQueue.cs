/*
 * Collects notifications by id and passes them to the device only when the player leaves. Losing
 * focus or quitting runs the scheduler given to Init, then sends what the dictionary holds;
 * regaining focus empties both the dictionary and the device. Without Init there is neither
 * scheduler nor device, so a departure sends nothing.
 */
namespace Ironvale.Game;

/// <summary>Has itself filled and hands everything to the device when the player leaves, and cancels it all when they return.</summary>
public sealed class NotificationQueue : Behaviour
{
    private readonly Dictionary<string, Notification> m_NotificationsToQueue = [];
    private ILocalNotifications? m_Notifier;
    private Action? m_Scheduler;
    /// <summary>
    /// Starts as true so that the first loss of focus counts as a change.
    /// </summary>
    private bool m_FocusState = true;

    public IReadOnlyDictionary<string, Notification> QueuedNotifications => m_NotificationsToQueue;

    public bool ShowLogs { get; set; }

    public void Init(string channelName, Action scheduler)
    {
        Log.Info("NotificationQueue: Initializing");
        m_Scheduler = scheduler;
        m_Notifier = new LocalNotifications(channelName);
        m_Notifier.CancelAllNotifications();
    }

    /// <summary>For an id that is queued already, only the delay is taken; a negative one cancels it.</summary>
    public void QueueNotification(Notification notification)
    {
        // A delay of 0 is stored like a positive one, but a departure skips it.
        if (notification.m_Delay < 0)
        {
            CancelNotification(notification.m_Id);
        }
        else if (m_NotificationsToQueue.TryGetValue(notification.m_Id, out Notification? queued))
        {
            Trace($"NotificationQueue Replacing notification with id: {queued.m_Id}, delay {notification.m_Delay} instead of {queued.m_Delay}");
            queued.m_Delay = notification.m_Delay;
        }
        else
        {
            Trace($"NotificationQueue Adding notification with id: {notification.m_Id}, delay {notification.m_Delay}");
            m_NotificationsToQueue.Add(notification.m_Id, notification);
        }
    }

    /// <summary>
    /// Takes the entry out of the dictionary only; what the device has already received stays there
    /// until CancelAll.
    /// </summary>
    public void CancelNotification(string id)
    {
        if (m_NotificationsToQueue.Remove(id))
            Trace($"Canceling notification with id: {id}");
    }

    public bool NotificationIsScheduled(string id) => m_NotificationsToQueue.ContainsKey(id);

    public void ClearNotificationDictionary() => m_NotificationsToQueue.Clear();

    public void CancelAll()
    {
        ClearNotificationDictionary();
        m_Notifier?.CancelAllNotifications();
    }

    /// <summary>Quitting while away is no second departure.</summary>
    public void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus == m_FocusState)
            return;
        m_FocusState = hasFocus;
        // The dictionary has to be emptied on return too. Delays count from the moment of sending,
        // so an entry left at 3600 would be sent an hour after the next departure, and
        // NotificationManager would measure its gaps against it.
        if (hasFocus)
            CancelAll();
        else
            ScheduleNotificationsOnCloseOrFocusLost();
    }

    protected override void WhenAway(bool away) => OnApplicationFocus(!away);

    protected override void WhenQuitting() => OnApplicationFocus(false);

    private void ScheduleNotificationsOnCloseOrFocusLost()
    {
        // Has to come before the loop, which reads the dictionary that the scheduler fills.
        m_Scheduler?.Invoke();
        foreach (Notification entry in m_NotificationsToQueue.Values.Where(static entry => entry.m_Delay > 0))
        {
            Trace($"Sending notification {entry.m_Id} for {Clock.Local.AddSeconds(entry.m_Delay):F}");
            if (entry.m_Repeat)
                m_Notifier?.SendRepeatingNotification(entry);
            else
                m_Notifier?.SendNotification(entry);
        }
    }

    private void Trace(string text)
    {
        if (ShowLogs)
            Log.Info(text);
    }
}
