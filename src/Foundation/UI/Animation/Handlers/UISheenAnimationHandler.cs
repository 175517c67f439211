/*
 * Extends the material curves with a fade for a text and, on buttons, the image's size for the
 * shader. Both extras are optional and are skipped when the target lacks the component.
 */
namespace Ironvale.Game;

/// <summary>Runs a sheen over an image or a text.</summary>
public sealed class UISheenAnimationHandler : UIMaterialAnimationHandler<UISheenAnimation>
{
    private static readonly int s_ButtonSize = Shader.Property("_ButtonSize");

    private Text? m_Text;
    private Image? m_Button;

    protected override void InitializeCustomAnimation(UISheenAnimation animation, Transform target)
    {
        base.InitializeCustomAnimation(animation, target);
        m_Text ??= target.Get<Text>();
        // Only an image on the same object as a button has its size sent.
        m_Button = target.Get<Button>() == null ? null : target.Get<Image>();
    }

    protected override void AnimateValues(UISheenAnimation animation, Transform target, float delta)
    {
        base.AnimateValues(animation, target, delta);
        m_Text?.Color = m_Text.Color.WithAlpha(animation.TextAnimationCurve.Evaluate(delta));
        // Sent at every step, so a button resized during playback stays in proportion.
        if (m_Button.Exists())
            m_Button.Material.SetVector(s_ButtonSize, new Vector4(m_Button.Rect.Size, 0, 0));
    }
}
