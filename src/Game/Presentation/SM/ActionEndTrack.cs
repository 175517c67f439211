namespace Ironvale.Game.SM;

/// <summary>Signals the end of an action, exactly once each time the state is entered.</summary>
public sealed class ActionEndTrack : ActionTrack<IActionEnd>
{
    protected override void OnStart()
    {
        foreach (IActionEnd receiver in CollectReceivers())
            receiver.ActionEndMSG(this);
    }

    protected override void OnCancelled() => OnStart();
}
