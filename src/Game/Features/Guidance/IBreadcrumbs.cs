namespace Ironvale.Game;

/// <summary>Notices on the device for what happens while the game is closed.</summary>
public interface IBreadcrumbs
{
    void SetLocalNotification(string message, float seconds);
}
