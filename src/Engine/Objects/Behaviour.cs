using System.Collections;

namespace Ironvale.Engine;

/// <summary>
/// A component with hooks. They are empty; the engine calls only those that a type overrides, in the order of the frame.
/// </summary>
public abstract class Behaviour : Component
{
    private bool m_Enabled = true;

    /// <summary>Lower runs first; equal ones run in the order in which they were enabled.</summary>
    public virtual int Order => 0;

    [Authored]
    public bool Enabled
    {
        get => m_Enabled;
        set
        {
            if (m_Enabled == value || IsDestroyed)
                return;
            m_Enabled = value;
            Object?.Lifecycle.Refresh(this);
        }
    }

    public sealed override bool IsRunning => m_Enabled && !IsBeingDestroyed && base.IsRunning;

    internal bool WasCreated { get; set; }

    internal bool WasStarted { get; set; }

    /// <summary>Its last hooks are being called; nothing brings it back.</summary>
    internal bool IsBeingDestroyed { get; set; }

    /// <summary>True between <see cref="WhenEnabled"/> and <see cref="WhenDisabled"/>.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>Changes whenever membership does, so that lists can tell stale entries from valid ones.</summary>
    internal int RegistrationVersion { get; set; }

    /// <summary>How many routines of this component are listed; most have none, and stopping them costs nothing.</summary>
    internal int Routines { get; set; }

    /// <summary>Inside the create, copy or load call if the object is active, else at its first activation. Never twice.</summary>
    protected internal virtual void WhenCreated()
    {
    }

    protected internal virtual void WhenEnabled()
    {
    }

    protected internal virtual void WhenDisabled()
    {
    }

    /// <summary>Once, before the first tick, update or late call.</summary>
    protected internal virtual void WhenStarted()
    {
    }

    protected internal virtual void EachTick()
    {
    }

    protected internal virtual void EachFrame()
    {
    }

    protected internal virtual void AfterFrame()
    {
    }

    /// <summary>The camera on this object is about to draw.</summary>
    protected internal virtual void BeforeCamera()
    {
    }

    /// <summary>The camera on this object has drawn its picture.</summary>
    protected internal virtual void AfterCamera()
    {
    }

    /// <summary>The window was minimised (true) or came back (false).</summary>
    protected internal virtual void WhenAway(bool away)
    {
    }

    protected internal virtual void WhenDestroyed()
    {
    }

    /// <summary>Once for every component, before anything is destroyed.</summary>
    protected internal virtual void WhenQuitting()
    {
    }

    /// <summary>Starts a routine; its first part runs inside this call.</summary>
    public RoutineHandle Run(IEnumerator routine) => Engine.Routines.Start(this, routine);

    public void Stop(RoutineHandle? routine) => routine?.Stop();

    /// <summary>Stops the routines made by the method of this name.</summary>
    public void Stop(string method) => Engine.Routines.StopAll(this, method);

    public void StopAll() => Engine.Routines.StopAll(this);
}
