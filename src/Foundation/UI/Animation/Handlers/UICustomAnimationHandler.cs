/*
 * Turns a timed animation asset into writes on a target component. Initialization checks that both
 * are set and takes over the asset's duration, the start shows progress 0, and each update
 * advances a timer and hands progress from 0 to 1 to the subclass's AnimateValues. Subclasses
 * prepare in InitializeCustomAnimation, where they may replace ContentDuration, and undo their
 * writes in ResetTarget.
 */
namespace Ironvale.Game;

/// <summary>Plays an animation asset on a target.</summary>
/// <typeparam name="TAnimation">The type of the asset.</typeparam>
/// <typeparam name="TTarget">The type of the target.</typeparam>
public abstract class UICustomAnimationHandler<TAnimation, TTarget> : UIBaseAnimationHandler
    where TAnimation : UICustomAnimation
    where TTarget : Component
{
    private float m_ContentTimer;

    [Authored] public TAnimation? Animation { get; private set; }
    [Authored] public TTarget? Target { get; private set; }
    [Authored] public bool Loop { get; private set; }

    /// <summary>The length of one pass of the playing animation.</summary>
    protected float ContentDuration { get; set; }

    public void SetAnimation(TAnimation? animation)
    {
        EndAnimation(true);
        Animation = animation;
    }

    public void SetTarget(TTarget? target)
    {
        // The end comes before the swap because an end hook may still write to the old target, as
        // UITranslateToAnimationHandler does.
        EndAnimation(true);
        Target = target;
    }

    public TTarget? GetTarget() => Target;

    public void SetLooping(bool looping) => Loop = looping;

    public sealed override bool IsContentLooped() => Loop;

    public override float GetContentDuration()
    {
        // This test comes first, so a looping handler reports infinity even without an asset.
        if (Loop)
            return float.PositiveInfinity;
        if (Animation == null)
            return 0;
        // While playing, ContentDuration counts, since a subclass may have computed its own length
        // during initialization.
        return IsPlaying() ? ContentDuration : Animation.ContentDuration;
    }

    public sealed override string GetContentName() => Animation?.Name ?? "";

    protected sealed override void InitializeAnimation()
    {
        if (Animation == null)
        {
            Log.Error($"{Name}UIScaleAnimationHandler.StartAnimation: No animation set.");
            EndAnimation(true);
        }
        else if (!Target.Exists())
        {
            Log.Error($"{Name}.UIScaleAnimationHandler.StartAnimation: No target set.");
            EndAnimation(true);
        }
        else
        {
            ContentDuration = Animation.ContentDuration;
            InitializeCustomAnimation(Animation, Target);
        }
    }

    protected sealed override void StartAnimation()
    {
        m_ContentTimer = 0;
        Animate(0);
    }

    protected sealed override void OnAnimationUpdate()
    {
        m_ContentTimer += FrameTime;
        // Keeps the overshoot so that loops stay even: with a duration of 2, a timer of 2.1
        // continues at 0.1.
        if (Loop)
            m_ContentTimer %= ContentDuration;
        // A duration of zero or less skips the division and shows the end state at once.
        Animate(ContentDuration > 0 ? Maths.Clamp01(m_ContentTimer / ContentDuration) : 1);
    }

    protected virtual void InitializeCustomAnimation(TAnimation animation, TTarget target)
    {
    }

    /// <param name="delta">0 at the beginning of a pass, 1 at its end.</param>
    protected abstract void AnimateValues(TAnimation animation, TTarget target, float delta);

    protected virtual void ResetTarget()
    {
    }

    /// <summary>Resumes from the same point when it is enabled again.</summary>
    protected sealed override void WhenDisabled() => ResetTarget();

    private void Animate(float delta)
    {
        // The target can be destroyed while the animation plays; that step then writes nothing.
        if (Animation != null && Target.Exists())
            AnimateValues(Animation, Target, delta);
    }
}
