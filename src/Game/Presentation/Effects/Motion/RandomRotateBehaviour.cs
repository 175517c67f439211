namespace Ironvale.Game;

/// <summary>Lets copies of a template look different ways.</summary>
public sealed class RandomRotateBehaviour : Behaviour
{
    protected override void WhenCreated() => Transform.Rotation = Maths.Euler(0, Rng.Shared.Float(0, 360), 0);
}
