namespace Ironvale.Game;

/// <summary>Queues notifications: it moves them out of the quiet hours, and drops those that would come too close to another.</summary>
public sealed class NotificationManager : Singleton<NotificationManager>
{
    public const double DROPPED = -1;

    private NotificationQueue? m_NotificationQueue;
    private int m_RestrictionStart;
    private int m_RestrictionEnd;
    private int m_NotificationGap;

    public IReadOnlyDictionary<string, Notification> QueuedNotifications =>
        m_NotificationQueue?.QueuedNotifications ?? new Dictionary<string, Notification>();

    /// <summary>Only the first call counts. Equal hours mean that there is no quiet time.</summary>
    public void Init(int quietStartHour, int quietEndHour, int gapMinutes, string channelName, BaseScheduler scheduler)
    {
        if (m_NotificationQueue != null)
            return;
        m_RestrictionStart = quietStartHour;
        m_RestrictionEnd = quietEndHour;
        m_NotificationGap = gapMinutes;
        m_NotificationQueue = Object.Add<NotificationQueue>();
        m_NotificationQueue.Init(channelName, scheduler.ScheduleAll);
    }

    public void QueueNotification(Notification notification)
    {
        if (m_NotificationQueue == null || notification.m_Delay <= 0)
            return;
        notification.m_Delay = CheckNotificationGap(CheckRestrictedTime(notification.m_Delay));
        if (notification.m_Delay > 0)
            m_NotificationQueue.QueueNotification(notification);
    }

    /// <summary>A delay that ends in the quiet hours is extended by whole hours, into the first hour after them.</summary>
    public double CheckRestrictedTime(double delay)
    {
        int hour = Clock.Utc.AddSeconds(delay).ToLocalTime().Hour;
        bool isQuiet = HoursBetween(m_RestrictionStart, hour) < HoursBetween(m_RestrictionStart, m_RestrictionEnd);
        return isQuiet ? delay + (HoursBetween(hour, m_RestrictionEnd) * TimeSpan.SecondsPerHour) : delay;
    }

    public double CheckNotificationGap(double delay) =>
        QueuedNotifications.Values.Any(queued => Math.Abs(queued.m_Delay - delay) < m_NotificationGap * TimeSpan.SecondsPerMinute) ? DROPPED : delay;

    public void CancelNotification(string id) => m_NotificationQueue?.CancelNotification(id);

    public void CancelAllNotifications() => m_NotificationQueue?.CancelAll();

    private static int HoursBetween(int from, int to) => (to - from + TimeSpan.HoursPerDay) % TimeSpan.HoursPerDay;
}
