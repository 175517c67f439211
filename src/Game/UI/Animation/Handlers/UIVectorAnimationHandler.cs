namespace Ironvale.Game;

/// <summary>Leads a target along curves, more or less faithfully.</summary>
public abstract class UIVectorAnimationHandler<TAnimation> : UICustomAnimationHandler<TAnimation, Transform>
    where TAnimation : UICustomAnimation
{
    /// <summary>1 follows the curves, 0 goes straight from their first to their last value, more exaggerates them.</summary>
    [Authored] public float Magnitude { get; set; } = 1;

    protected sealed override void AnimateValues(TAnimation animation, Transform target, float delta)
    {
        Vector3 straight = Maths.Lerp(Evaluate(animation, target, 0), Evaluate(animation, target, 1), delta);
        Write(target, straight + (Magnitude * (Evaluate(animation, target, delta) - straight)));
    }

    /// <summary>What the curves don't say stays as the target has it.</summary>
    protected abstract Vector3 Evaluate(TAnimation animation, Transform target, float time);

    protected abstract void Write(Transform target, Vector3 value);
}
