namespace Ironvale.Game;

/// <summary>Animates a vector of its target along curves, with adjustable magnitude.</summary>
public abstract class UIVectorAnimationHandler<TAnimation> : UICustomAnimationHandler<TAnimation, Transform>
    where TAnimation : UICustomAnimation
{
    /// <summary>
    /// 1 follows the curves, 0 interpolates linearly from their first to their last value, and more than 1 exaggerates them.
    /// </summary>
    [Authored] public float Magnitude { get; set; } = 1;

    protected sealed override void AnimateValues(TAnimation animation, Transform target, float delta)
    {
        Vector3 straight = Maths.Lerp(Evaluate(animation, target, 0), Evaluate(animation, target, 1), delta);
        Write(target, straight + (Magnitude * (Evaluate(animation, target, delta) - straight)));
    }

    /// <summary>Components without a curve keep the target's value.</summary>
    protected abstract Vector3 Evaluate(TAnimation animation, Transform target, float time);

    protected abstract void Write(Transform target, Vector3 value);
}
