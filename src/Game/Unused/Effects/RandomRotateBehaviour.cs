namespace Ironvale.Game;

/// <summary>Gives each instance of a template a random rotation.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class RandomRotateBehaviour : Behaviour
{
    protected override void WhenCreated() => Transform.Rotation = Maths.Euler(0, Rng.Shared.Float(0, 360), 0);
}
