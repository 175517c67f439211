/*
 * Offers static switches for a looping sheen on the images and texts under an object. Enabling
 * adds this driver if needed and records the wanted state; the base class loads the asset named by
 * the sheen type and calls Apply on each handler once the asset is there.
 */
namespace Ironvale.Game;

/// <summary>Repeatedly runs a sheen over everything under an object.</summary>
public sealed class UISheenStandard : UIStandardAnimation<UISheenAnimationHandler, UISheenAnimation>
{
    public enum SheenAnimationType
    {
        /// <summary>
        /// The member names serve as asset names through AnimationName, so renaming one changes
        /// which asset is requested.
        /// </summary>
        BasicShine_SheenAnimationNoMask,
        BasicShine_SheenAnimationMaskable,
    }

    public SheenAnimationType SheenType { get; private set; }

    protected override string AnimationName => SheenType.ToString();

    protected override bool IsLooping => true;

    public static void EnableLoopingSheenAnimation(
        SceneObject? objectToSheen, SheenAnimationType sheenType = SheenAnimationType.BasicShine_SheenAnimationNoMask)
    {
        if (!objectToSheen.Exists())
        {
            Log.Error("[UISheen] Trying to enable a sheen effect on a null Image!");
            return;
        }

        UISheenStandard driver = objectToSheen.Get<UISheenStandard>() ?? objectToSheen.Add<UISheenStandard>();
        // Must run before AnimationActive is overwritten, as it compares with the old state. The
        // |= keeps a change that is still pending: enabling twice before the asset has loaded
        // still leaves one request.
        driver.StateChanges |= !driver.AnimationActive;
        driver.AnimationActive = true;
        driver.SheenType = sheenType;
    }

    public static void DisableLoopingSheenAnimation(SceneObject? objectToSheen)
    {
        if (!objectToSheen.Exists())
        {
            Log.Error("[UISheen] Trying to disable a sheen effect on a null Image!");
            return;
        }

        if (objectToSheen.Get<UISheenStandard>() is not { } driver)
            return;
        // Disabling an idle driver adds no request, because its state does not change.
        driver.StateChanges |= driver.AnimationActive;
        driver.AnimationActive = false;
    }

    protected override IEnumerable<Graphic> FindTargets() => [.. base.FindTargets(), .. Object.GetAllBelow<Text>()];

    /// <summary>Playing and immediately stopping leaves the image at the animation's first frame.</summary>
    protected override void Apply(UISheenAnimationHandler handler)
    {
        handler.PlayAnimation();
        if (!AnimationActive)
            handler.KillAnimation();
    }
}
