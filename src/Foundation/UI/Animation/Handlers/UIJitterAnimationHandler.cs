/*
 * Moves a transform along x and y curves in local space and leaves z alone.
 */
namespace Ironvale.Game;

/// <summary>Shakes its target and restores its position when disabled.</summary>
public sealed class UIJitterAnimationHandler : UIVectorAnimationHandler<UIJitterAnimation>
{
    private Vector3? m_StartingPosition;

    protected override Vector3 Evaluate(UIJitterAnimation animation, Transform target, float time) =>
        new(animation.XPosCurve.Evaluate(time), animation.YPosCurve.Evaluate(time), target.LocalPosition.Z);

    protected override void Write(Transform target, Vector3 value)
    {
        // Only the first write saves the position, before anything has moved it. Later playbacks
        // keep that value, so a shaken position is not mistaken for the resting one.
        m_StartingPosition ??= target.LocalPosition;
        target.LocalPosition = value;
    }

    protected override void ResetTarget()
    {
        if (m_StartingPosition is { } start && Target.Exists())
            Target.LocalPosition = start;
    }
}
