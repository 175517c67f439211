namespace Ironvale.Game.Core;

/// <summary>Base of the components inside an effect's template that fit the effect to its occasion. The pool calls them.</summary>
public abstract class FXInterface : Behaviour
{
    /// <summary>Who comes first among the components of one effect.</summary>
    public enum ExecutionOrder
    {
        First,
        Second,
        Last,
    }

    public virtual ExecutionOrder FXOrder => ExecutionOrder.Second;

    /// <summary>Once, when the effect has been built.</summary>
    public virtual void OnInitialize()
    {
    }

    /// <summary>Before each further use.</summary>
    public virtual void OnReset()
    {
    }

    /// <summary>While the effect is ending: true keeps it from being used anew.</summary>
    public virtual bool KeepAlive() => false;

    public void Play(EngineObject? owner) => OnPlay(owner);

    public void Stop(bool kill) => OnStop(kill);

    /// <param name="owner">Whatever the effect was made for; its kind is for the component to find out.</param>
    protected virtual void OnPlay(EngineObject? owner)
    {
    }

    /// <param name="kill">At once, without fading.</param>
    protected virtual void OnStop(bool kill)
    {
    }
}
