namespace Ironvale.Game;

/// <summary>An event raised while a handler plays.</summary>
public sealed class AnimationEvent : AnimationMoment
{
    [Authored]
    public UiEvent Event { get; private set; } = new();

    private protected override void Act() => Event.Raise();
}
