namespace Ironvale.Game;

/// <summary>Deactivates its object again whenever it is activated.</summary>
public sealed class TutorialDisable : Behaviour
{
    protected override void WhenEnabled() => Object.Active = false;
}
