namespace Ironvale.Game;

/// <summary>Removes a unit at the event of its animation, without a death.</summary>
public sealed class DespawnAction2 : AnimatorAction2
{
    public override Priority ActionPriority => Priority.Highest;

    protected override void OnAnimatorEvent(int eventCount, int totalEvents) => World.Destroy(GetObject());
}
