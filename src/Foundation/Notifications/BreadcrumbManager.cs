namespace Ironvale.Game;

/// <summary>An older entry point for notifications, called when a timer starts. It only logs; the scheduler finds those timers itself.</summary>
public sealed class BreadcrumbManager : Singleton<BreadcrumbManager>
{
    private const string PREFIX = "[Not Implemented] NotificationManager ";

    private readonly HashSet<int> m_Ids = [];

    public static int SetLocalNotification(string message, float seconds)
    {
        Log.Info(PREFIX + "Set Local Notification");
        return 0;
    }

    public void SaveID(int id) => m_Ids.Add(id);

    public void CancelLocalNotification(int id)
    {
        Log.Info(PREFIX + "Cancel Local Notification");
        m_Ids.Remove(id);
    }

    public void CancelAllLocalNotificaitons()
    {
        foreach (int _ in m_Ids)
            Log.Info(PREFIX + "Cancel All Local Notificaitons");
        m_Ids.Clear();
    }
}
