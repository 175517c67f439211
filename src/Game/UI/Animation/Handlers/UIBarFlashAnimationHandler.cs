namespace Ironvale.Game;

/// <summary>Lights a bar up.</summary>
public sealed class UIBarFlashAnimationHandler : UIMaterialAnimationHandler<UIBarFlashAnimation>
{
    protected override void WhenNothingToColour() => Log.Error("No Animation material!");
}
