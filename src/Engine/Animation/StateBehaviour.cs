namespace Ironvale.Engine;

/// <summary>Logic that runs while an animator is in a state. Every animator has its own instance per state.</summary>
public abstract class StateBehaviour : EngineObject
{
    internal StateBehaviour Copy() => CopyContext.Asset(this);

    /// <summary>Called before the state is first entered, and whenever the animator is enabled again.</summary>
    public virtual void WhenEnabled()
    {
    }

    /// <summary>Called when the animator is disabled or destroyed; <see cref="Exit"/> is not called afterwards.</summary>
    public virtual void WhenDisabled()
    {
    }

    public virtual void Enter(Animator animator, StateInfo state, int layer)
    {
    }

    /// <summary>Called every frame between entering and exiting.</summary>
    public virtual void Update(Animator animator, StateInfo state, int layer)
    {
    }

    public virtual void Exit(Animator animator, StateInfo state, int layer)
    {
    }
}
