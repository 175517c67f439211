namespace Ironvale.Game;

/// <summary>Removes an object by playing an animation that destroys it at the end.</summary>
public sealed class DestroyAnimator : Behaviour
{
    private Animator? m_Animator;

    /// <summary>An object without an animator is destroyed immediately.</summary>
    public static void DestroyObject(SceneObject obj, string trigger)
    {
        if (obj.GetBelow<Animator>() is not { } animator)
        {
            World.Destroy(obj);
            return;
        }

        obj.Add<DestroyAnimator>().m_Animator = animator;
        animator.Set(trigger);
    }

    protected override void EachFrame()
    {
        if (!m_Animator.Exists())
            World.Destroy(Object);
    }
}
