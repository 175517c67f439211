namespace Ironvale.Game.SM;

/// <summary>Wants to know when an action takes effect: the blow, the shot.</summary>
public interface IActionEvent
{
    void ActionEventMSG(ActionEventTrack track);
}
