namespace Ironvale.Game.Core;

/// <summary>Base class for components that adapt an effect to each use. Called by the pool.</summary>
public abstract class FXInterface : Behaviour
{
    /// <summary>The call order among the components of one effect.</summary>
    public enum ExecutionOrder
    {
        First,
        Second,
        Last,
    }

    public virtual ExecutionOrder FXOrder => ExecutionOrder.Second;

    /// <summary>Called once, when the effect is instantiated.</summary>
    public virtual void OnInitialize()
    {
    }

    /// <summary>Called before each reuse.</summary>
    public virtual void OnReset()
    {
    }

    /// <summary>Return true while the effect is ending to prevent its reuse.</summary>
    public virtual bool KeepAlive() => false;

    public void Play(EngineObject? owner) => OnPlay(owner);

    public void Stop(bool kill) => OnStop(kill);

    /// <param name="owner">The object that the effect was spawned for; components check its type themselves.</param>
    protected virtual void OnPlay(EngineObject? owner)
    {
    }

    /// <param name="kill">Stop immediately, without fading out.</param>
    protected virtual void OnStop(bool kill)
    {
    }
}
