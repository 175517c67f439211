using System.Collections;

namespace Ironvale.Game.Core;

/// <summary>A coroutine with a completion flag and callback.</summary>
public sealed class Task
{
    private readonly TaskManager m_Manager;
    private readonly IEnumerator m_Enumerator;
    private Action? m_OnComplete;
    private RoutineHandle? m_Coroutine;
    private bool m_WasStopped;

    internal Task(TaskManager manager, string category, IEnumerator routine)
    {
        m_Manager = manager;
        m_Enumerator = routine;
        Category = category;
    }

    public string Category { get; set; }

    public bool Complete { get; set; }

    /// <summary>True if completed, stopped or failed.</summary>
    internal bool IsOver => Complete || m_WasStopped || m_Coroutine is { Failed: true };

    /// <summary>Calling it again does nothing until the task has been stopped.</summary>
    public void Start(Action? onComplete = null)
    {
        if (m_Coroutine != null)
            return;
        m_WasStopped = false;
        m_OnComplete = onComplete;
        m_Coroutine = m_Manager.StartTask(m_Enumerator, Finish);
    }

    /// <summary>A stopped task never completes.</summary>
    public void Stop()
    {
        m_WasStopped = true;
        m_Coroutine?.Stop();
        m_Coroutine = null;
    }

    private void Finish()
    {
        Complete = true;
        m_Manager.RemoveTask(this);
        m_OnComplete?.Invoke();
    }
}
