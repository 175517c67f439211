namespace Ironvale.Engine;

/// <summary>Something an animator does while it is in a state. Every animator has its own copy for every state.</summary>
public abstract class StateBehaviour : EngineObject
{
    internal StateBehaviour Copy() => CopyContext.Asset(this);

    /// <summary>The animator was switched on.</summary>
    public virtual void WhenEnabled()
    {
    }

    /// <summary>The animator was switched off or destroyed; <see cref="Exit"/> doesn't follow.</summary>
    public virtual void WhenDisabled()
    {
    }

    public virtual void Enter(Animator animator, StateInfo state, int layer)
    {
    }

    /// <summary>Each frame between entering and leaving.</summary>
    public virtual void Update(Animator animator, StateInfo state, int layer)
    {
    }

    public virtual void Exit(Animator animator, StateInfo state, int layer)
    {
    }
}
