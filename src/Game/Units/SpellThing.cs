namespace Ironvale.Game;

/// <summary>Something large that a spell puts up, such as a pot. Nobody is drawn in it.</summary>
public sealed class SpellThing : Behaviour
{
    protected override void WhenEnabled() => SpellCircles.AddThing(Transform);

    protected override void WhenDisabled() => SpellCircles.RemoveThing(Transform);
}
