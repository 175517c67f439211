namespace Ironvale.Game;

/// <summary>What a unit does when it can do nothing else.</summary>
public sealed class IdleAction2 : AnimatorAction2
{
    public override Priority ActionPriority => Priority.Lowest;

    public override bool AllowTargeting => true;

    public override bool CanSwitchAction() => true;
}
