/*
 * Colours an image by passing progress through the source curve first and using the result as the
 * position in the gradient.
 */
namespace Ironvale.Game;

/// <summary>Animates an image's colour.</summary>
public sealed class UIColorAnimationHandler : UICustomAnimationHandler<UIColorAnimation, Image>
{
    protected override void AnimateValues(UIColorAnimation animation, Image target, float delta) =>
        target.Color = animation.ColorGradient.Evaluate(animation.SourceColorCurve.Evaluate(delta));
}
