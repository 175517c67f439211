namespace Ironvale.Game;

/// <summary>What the <see cref="NotificationQueue"/> needs of the device.</summary>
public interface ILocalNotifications
{
    void SendNotification(Notification notification);

    void SendRepeatingNotification(Notification notification);

    void CancelAllNotifications();
}
