namespace Ironvale.Game;

/// <summary>Hands notifications to the engine's service for the desktop.</summary>
public sealed class LocalNotifications(string channel) : ILocalNotifications
{
    public void SendNotification(Notification notification) => Host.Services.Notices.Schedule(new DeviceNotice(
        channel,
        notification.m_Header,
        notification.m_Body,
        Clock.Utc.AddSeconds(Math.Floor(notification.m_Delay)),
        notification.m_Color.ToString(),
        notification.m_Badges));

    /// <summary>Nothing repeats on the device; the scheduler makes copies instead.</summary>
    public void SendRepeatingNotification(Notification notification) => SendNotification(notification);

    public void CancelAllNotifications() => Host.Services.Notices.CancelAll();
}
