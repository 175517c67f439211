/*
 * Turns a transform around z by a curve and leaves its x and y angles as they are.
 */
namespace Ironvale.Game;

/// <summary>Rotates its target and restores its rotation when disabled.</summary>
public sealed class UIRotationHandler : UIVectorAnimationHandler<UIRotationAnimation>
{
    private Vector3? m_StartingEulers;

    protected override Vector3 Evaluate(UIRotationAnimation animation, Transform target, float time) =>
        target.Euler with { Z = animation.ZRotationCurve.Evaluate(time) };

    protected override void Write(Transform target, Vector3 value)
    {
        // Saved once, ahead of the first write, so disabling restores the rotation from before the
        // first playback.
        m_StartingEulers ??= target.Euler;
        target.Euler = value;
    }

    protected override void ResetTarget()
    {
        if (m_StartingEulers is { } start && Target.Exists())
            Target.Euler = start;
    }
}
