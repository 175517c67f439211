using System.Collections;

namespace Ironvale.Engine;

/// <summary>A component with lifecycle hooks. The engine calls only the hooks that a type overrides.</summary>
public abstract class Behaviour : Component
{
    private bool m_Enabled = true;

    /// <summary>Lower values run first; equal ones run in the order they were enabled.</summary>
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

    /// <summary>Set while its final hooks are being called; it can't be enabled again.</summary>
    internal bool IsBeingDestroyed { get; set; }

    /// <summary>True between <see cref="WhenEnabled"/> and <see cref="WhenDisabled"/>.</summary>
    internal bool IsRegistered { get; set; }

    /// <summary>Changes with <see cref="IsRegistered"/>, so that lists can detect stale entries.</summary>
    internal int RegistrationVersion { get; set; }

    /// <summary>The number of its registered routines, so that stopping is free for the many components that have no routines.</summary>
    internal int Routines { get; set; }

    /// <summary>Called once: inside the create, copy or load call if the object is active, otherwise on its first activation.</summary>
    protected internal virtual void WhenCreated()
    {
    }

    protected internal virtual void WhenEnabled()
    {
    }

    protected internal virtual void WhenDisabled()
    {
    }

    /// <summary>Called once, before the first tick, update or late update.</summary>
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

    /// <summary>Called before the camera on this object renders.</summary>
    protected internal virtual void BeforeCamera()
    {
    }

    /// <summary>Called after the camera on this object has rendered.</summary>
    protected internal virtual void AfterCamera()
    {
    }

    /// <summary>Called when the window is minimised (true) or restored (false), and with false after the computer has slept.</summary>
    protected internal virtual void WhenAway(bool away)
    {
    }

    protected internal virtual void WhenDestroyed()
    {
    }

    /// <summary>Called once on quitting, before anything is destroyed.</summary>
    protected internal virtual void WhenQuitting()
    {
    }

    /// <summary>Starts a routine, which runs up to its first yield inside this call.</summary>
    public RoutineHandle Run(IEnumerator routine) => Engine.Routines.Start(this, routine);

    /// <summary>Stops the routines created by the method with this name.</summary>
    public void Stop(string method) => Engine.Routines.StopAll(this, method);

    public void StopAll() => Engine.Routines.StopAll(this);
}
