/*
 * Binds the material handler to bar flashes, and logs an error where the material is missing.
 */
namespace Ironvale.Game;

/// <summary>Lights a bar up.</summary>
public sealed class UIBarFlashAnimationHandler : UIMaterialAnimationHandler<UIBarFlashAnimation>
{
    protected override void WhenMaterialMissing() => Log.Error("No Animation material!");
}
