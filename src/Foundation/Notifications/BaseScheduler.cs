namespace Ironvale.Game;

/// <summary>Fills the notification queue when the player leaves.</summary>
public abstract class BaseScheduler
{
    public abstract void ScheduleAll();
}
