using System.Collections;

namespace Ironvale.Engine;

/// <summary>A running routine: an iterator that waits by yielding.</summary>
public sealed class RoutineHandle
{
    private readonly Stack<IEnumerator> m_Calls = new();
    private List<RoutineHandle>? m_Waiters;
    private object? m_WaitsFor;
    private long m_Since;
    private bool m_IsMoving;

    internal RoutineHandle(Behaviour owner, IEnumerator routine)
    {
        Owner = owner;
        Method = NameOf(routine);
        m_Calls.Push(routine);
    }

    public bool Running { get; private set; } = true;

    /// <summary>Whether it ended with an exception, its own or that of a routine it waited for.</summary>
    public bool Failed { get; private set; }

    internal Behaviour Owner { get; }

    internal string Method { get; }

    public void Stop()
    {
        Halt();
        Wake(failed: false);
    }

    /// <summary>
    /// Stops it along with its owner's other routines. A waiter may be among those, so waiters resume only in the next routine phase.
    /// </summary>
    internal void StopWithOwner()
    {
        Halt();
        foreach (RoutineHandle waiter in m_Waiters ?? [])
        {
            waiter.m_WaitsFor = null;
            waiter.m_Since = Time.FrameCount - 1;
        }
        m_Waiters = null;
    }

    private void Halt()
    {
        if (!Running)
            return;
        Running = false;
        // A routine that stops itself is disposed when its current step returns.
        if (!m_IsMoving)
            Dispose();
    }

    /// <summary>Resumes if its wait belongs to this phase of the frame and is over.</summary>
    internal void Resume(FramePhase phase)
    {
        if (!Running || m_IsMoving || PhaseOf(m_WaitsFor) != phase || m_Since >= Time.FrameCount && phase != FramePhase.Tick)
            return;
        Move();
    }

    /// <summary>Runs to the next yield, if the current wait is over.</summary>
    internal void Move()
    {
        m_IsMoving = true;
        try
        {
            // Conditions are game code and may throw like any other part of the routine.
            if (!IsOver(m_WaitsFor))
                return;
            while (Running && m_Calls.TryPeek(out IEnumerator? call))
            {
                if (!call.MoveNext())
                {
                    m_Calls.Pop();
                    (call as IDisposable)?.Dispose();
                }
                else if (!ResumesWith(call.Current))
                {
                    return;
                }
            }

            End(failed: false);
        }
        catch (Exception problem)
        {
            Log.Exception(problem);
            End(failed: true);
        }
        finally
        {
            m_IsMoving = false;
            if (!Running)
                Dispose();
        }
    }

    private bool ResumesWith(object? wait)
    {
        m_WaitsFor = wait;
        m_Since = PhaseOf(wait) == FramePhase.FrameEnd && Time.Phase != FramePhase.FrameEnd ? Time.FrameCount - 1 : Time.FrameCount;
        switch (wait)
        {
            case IEnumerator inner:
                m_Calls.Push(inner);
                return true;
            case RoutineHandle { Running: true } other:
                (other.m_Waiters ??= []).Add(this);
                return false;
            case RoutineHandle { Failed: true }:
                End(failed: true);
                return true;
            case RoutineHandle:
                return true;
            case IPending pending:
                return pending.Done;
            case Wait { MayEndAtOnce: true } condition:
                return condition.IsOver;
            default:
                return false;
        }
    }

    private static FramePhase PhaseOf(object? wait) =>
        wait == Wait.Tick ? FramePhase.Tick
        : wait == Wait.FrameEnd ? FramePhase.FrameEnd
        : wait is RoutineHandle ? FramePhase.None
        : FramePhase.Frame;

    private static bool IsOver(object? wait) => wait switch
    {
        Wait condition => condition.IsOver,
        IPending pending => pending.Done,
        _ => true,
    };

    private void End(bool failed)
    {
        if (!Running)
            return;
        Running = false;
        Failed = failed;
        Wake(failed);
    }

    private void Wake(bool failed)
    {
        if (m_Waiters is not { } waiters)
            return;
        m_Waiters = null;
        foreach (RoutineHandle waiter in waiters)
        {
            if (failed)
                waiter.Fail();
            else if (waiter.Running)
                waiter.Move();
        }
    }

    /// <summary>Fails the waiters too, or they would wait forever; the cause is already logged.</summary>
    private void Fail()
    {
        if (!Running)
            return;
        End(failed: true);
        Dispose();
    }

    private void Dispose()
    {
        while (m_Calls.TryPop(out IEnumerator? call))
            Guard.Call(call, static c => (c as IDisposable)?.Dispose());
    }

    /// <summary>The compiler names an iterator after its method: "&lt;Blink&gt;d__3".</summary>
    private static string NameOf(IEnumerator routine)
    {
        string name = routine.GetType().Name;
        int end = name.IndexOf('>');
        return name.StartsWith('<') && end > 1 ? name[1..end] : name;
    }
}
