namespace Ironvale.Game;

/// <summary>Makes the animator on its object ignore the time scale.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class RealTimeAnimator : Behaviour
{
    protected override void WhenCreated() => Get<Animator>()?.RealTime = true;
}
