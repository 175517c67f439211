namespace Ironvale.Game.SM;

/// <summary>Signals the end of an action, exactly once each time the state is entered.</summary>
public sealed class ActionEndTrack : ActionTrack<IActionEnd>
{
    protected override void OnStart() => Notify(receiver => receiver.ActionEndMSG(this));

    protected override void OnCancelled() => OnStart();
}
