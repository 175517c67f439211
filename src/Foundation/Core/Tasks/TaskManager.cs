/*
 * Keeps tasks in lists by category so that a whole group can be stopped at once. CreateTask only
 * files a task; Task.Start then passes its routine to StartTask, and when the routine ends, the
 * callback marks the task complete and removes it through RemoveTask. The manager creates itself
 * on first use and is kept across scenes.
 */
using System.Collections;

namespace Ironvale.Game.Core;

/// <summary>Runs routines as tasks that outlive scenes, grouped by category.</summary>
public sealed class TaskManager : Behaviour
{
    public const string DEFAULT_CATEGORY = "DEFAULT_TASK_MANANGER_CATEGORY";

    private static TaskManager? s_Instance;

    private readonly Dictionary<string, List<Task>> m_Tasks = [];

    public static TaskManager Instance
    {
        get
        {
            if (s_Instance.Exists())
                return s_Instance;
            SceneObject home = World.Create("TaskManager");
            home.KeepAcrossScenes();
            return s_Instance = home.Add<TaskManager>();
        }
    }

    public Task CreateTask(IEnumerator routine) => CreateTask(DEFAULT_CATEGORY, routine);

    /// <summary>The routine does not run before <see cref="Task.Start"/>.</summary>
    public Task CreateTask(string category, IEnumerator routine)
    {
        if (!m_Tasks.TryGetValue(category, out List<Task>? tasks))
            m_Tasks[category] = tasks = [];
        var task = new Task(this, category, routine);
        tasks.Add(task);
        return task;
    }

    /// <summary>Runs an untracked routine.</summary>
    public RoutineHandle StartTask(IEnumerator routine, Action? onComplete = null) => Run(DoTask(routine, onComplete));

    public void StopTasks(string category)
    {
        if (!m_Tasks.TryGetValue(category, out List<Task>? tasks))
            return;
        // Works on a copy, so the list may change while tasks are being stopped. Task.Stop does
        // not take a task off the list, hence the Clear afterwards.
        foreach (Task task in tasks.ToArray())
            task.Stop();
        tasks.Clear();
    }

    public void StopAllTasks()
    {
        // StopTasks empties the lists but leaves the keys in place, which keeps this enumeration
        // valid.
        foreach (string category in m_Tasks.Keys)
            StopTasks(category);
    }

    public void RemoveTask(Task task)
    {
        if (m_Tasks.TryGetValue(task.Category, out List<Task>? tasks))
            tasks.Remove(task);
    }

    /// <summary>Waits for all tasks. Stopped and failed tasks count as finished; otherwise the wait would never end.</summary>
    public static IEnumerator WaitForTasks(params IReadOnlyList<Task?> tasks)
    {
        // Null entries count as finished, and an empty list ends the wait at once. A task that was
        // never started is not over, so it holds up the wait.
        while (tasks.Any(static task => task is { IsOver: false }))
            yield return null;
    }

    private static IEnumerator DoTask(IEnumerator routine, Action? onComplete)
    {
        // The callback runs only after the routine has ended by itself; stopping the coroutine
        // earlier means it is never reached.
        yield return routine;
        onComplete?.Invoke();
    }
}
