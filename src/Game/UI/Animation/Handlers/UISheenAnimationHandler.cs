/*
 * Adds a text's opacity to the material animation: the text is looked up on the target at
 * initialization, then its alpha follows TextAnimationCurve.
 */
namespace Ironvale.Game;

/// <summary>Runs a sheen over an image or a text.</summary>
public sealed class UISheenAnimationHandler : UIMaterialAnimationHandler<UISheenAnimation>
{
    private Text? m_Text;

    protected override void InitializeCustomAnimation(UISheenAnimation animation, Transform target)
    {
        base.InitializeCustomAnimation(animation, target);
        // A text once found is kept; without one, AnimateValues skips the fade.
        m_Text ??= target.Get<Text>();
    }

    protected override void AnimateValues(UISheenAnimation animation, Transform target, float delta)
    {
        base.AnimateValues(animation, target, delta);
        m_Text?.Color = m_Text.Color.WithAlpha(animation.TextAnimationCurve.Evaluate(delta));
    }
}
