/*
 * Finds or adds a driver on the given object and sets the flags that request a flash.
 */
namespace Ironvale.Game;

/// <summary>Flashes a bar once for each request.</summary>
public sealed class UIBarFlashStandard : UIStandardAnimation<UIBarFlashAnimationHandler, UIBarFlashAnimation>
{
    protected override string AnimationName => "SpriteScroll_BarFlashAnimation";

    protected override bool IsLooping => false;

    public static void DoFlashAnimation(SceneObject? objectToSheen)
    {
        if (!objectToSheen.Exists())
        {
            Log.Error("[UISheen] Trying to enable a sheen effect on a null Image!");
            return;
        }

        // Reuses a driver that is already there, so repeated requests don't pile up components.
        UIBarFlashStandard driver = objectToSheen.Get<UIBarFlashStandard>() ?? objectToSheen.Add<UIBarFlashStandard>();
        driver.StateChanges = driver.AnimationActive = true;
    }

    /// <summary>
    /// PlayAnimation ends a running flash first, so this starts it over.
    /// </summary>
    protected override void Apply(UIBarFlashAnimationHandler handler) => handler.PlayAnimation();
}
