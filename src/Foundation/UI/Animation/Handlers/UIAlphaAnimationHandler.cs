/*
 * Sets the group's alpha to the value of the animation's curve at the given delta.
 */
namespace Ironvale.Game;

/// <summary>Fades everything under a group.</summary>
public sealed class UIAlphaAnimationHandler : UICustomAnimationHandler<UIAlphaAnimation, Group>
{
    protected override void AnimateValues(UIAlphaAnimation animation, Group target, float delta) =>
        target.Alpha = animation.AlphaCurve.Evaluate(delta);
}
