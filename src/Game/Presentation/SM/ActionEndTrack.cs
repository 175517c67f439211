namespace Ironvale.Game.SM;

/// <summary>The end of an action, told exactly once for each entry of the state.</summary>
public sealed class ActionEndTrack : ActionTrack<IActionEnd>
{
    protected override void OnStart()
    {
        foreach (IActionEnd receiver in CollectReceivers())
            receiver.ActionEndMSG(this);
    }

    protected override void OnCancelled() => OnStart();
}
