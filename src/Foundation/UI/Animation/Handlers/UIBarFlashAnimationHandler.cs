/*
 * Leaves playing to its base class and logs an error without a material.
 */
namespace Ironvale.Game;

/// <summary>Flashes a bar.</summary>
public sealed class UIBarFlashAnimationHandler : UIMaterialAnimationHandler<UIBarFlashAnimation>
{
    protected override void WhenMaterialMissing() => Log.Error("No Animation material!");
}
