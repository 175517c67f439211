using System.Collections;

namespace Ironvale.Game.Core;

/// <summary>A routine with a flag and a callback that tell when it has run to its end.</summary>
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

    /// <summary>Complete, stopped or failed: nothing more will come.</summary>
    internal bool IsOver => Complete || m_WasStopped || m_Coroutine is { Failed: true };

    /// <summary>A second call does nothing until the task was stopped.</summary>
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
