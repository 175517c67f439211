/*
 * Sets the local x and y scale from two curves and keeps z. It does not override ResetTarget, so
 * the last scale stays when disabled.
 */
namespace Ironvale.Game;

/// <summary>Animates its target's scale.</summary>
public sealed class UIScaleAnimationHandler : UIVectorAnimationHandler<UIScaleAnimation>
{
    protected override Vector3 Evaluate(UIScaleAnimation animation, Transform target, float time) =>
        new(animation.XScaleCurve.Evaluate(time), animation.YScaleCurve.Evaluate(time), target.LocalScale.Z);

    protected override void Write(Transform target, Vector3 value) => target.LocalScale = value;
}
