namespace Ironvale.Game.SM;

/// <summary>Signals the moment an action takes effect. Several on one state are successive hits.</summary>
public sealed class ActionEventTrack : ActionTrack<IActionEvent>
{
    protected override void OnStart()
    {
        foreach (IActionEvent receiver in CollectReceivers())
            receiver.ActionEventMSG(this);
    }
}
