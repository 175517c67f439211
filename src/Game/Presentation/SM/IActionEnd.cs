namespace Ironvale.Game.SM;

/// <summary>Is notified when an action's animation ends or is interrupted.</summary>
public interface IActionEnd
{
    void ActionEndMSG(ActionEndTrack track);
}
