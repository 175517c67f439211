namespace Ironvale.Game;

/// <summary>Keeps its object inactive, whoever activates it.</summary>
public sealed class TutorialDisable : Behaviour
{
    protected override void WhenEnabled() => Object.Active = false;
}
