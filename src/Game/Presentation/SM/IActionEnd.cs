namespace Ironvale.Game.SM;

/// <summary>Wants to know when an action's movement is over or was broken off.</summary>
public interface IActionEnd
{
    void ActionEndMSG(ActionEndTrack track);
}
