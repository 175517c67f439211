namespace Ironvale.Game.SM;

/// <summary>Is notified when an action takes effect, such as a blow or a shot.</summary>
public interface IActionEvent
{
    void ActionEventMSG(ActionEventTrack track);
}
