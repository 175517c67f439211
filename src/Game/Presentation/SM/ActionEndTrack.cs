namespace Ironvale.Game.SM;

/// <summary>The end of an action, told exactly once for each entry of the state.</summary>
public sealed class ActionEndTrack : ActionTrack<IActionEnd>
{
    protected override void OnStart() => Notify(receiver => receiver.ActionEndMSG(this));

    protected override void OnCancelled() => OnStart();
}
