namespace Ironvale.Game.SM;

/// <summary>The moment in which an action takes effect. Several on one state are its successive hits.</summary>
public sealed class ActionEventTrack : ActionTrack<IActionEvent>
{
    protected override void OnStart()
    {
        foreach (IActionEvent receiver in CollectReceivers())
            receiver.ActionEventMSG(this);
    }
}
