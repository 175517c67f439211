/*
 * Feeds the scale curves to the vector base, which blends them by Magnitude, and writes the result
 * to the target's local scale.
 */
namespace Ironvale.Game;

/// <summary>Lets its target grow and shrink.</summary>
public sealed class UIScaleAnimationHandler : UIVectorAnimationHandler<UIScaleAnimation>
{
    /// <summary>
    /// Z is the target's own, so the blend gives it back unchanged.
    /// </summary>
    protected override Vector3 Evaluate(UIScaleAnimation animation, Transform target, float time) =>
        new(animation.XScaleCurve.Evaluate(time), animation.YScaleCurve.Evaluate(time), target.LocalScale.Z);

    protected override void Write(Transform target, Vector3 value) => target.LocalScale = value;
}
