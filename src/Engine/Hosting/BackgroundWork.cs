using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Tracks background tasks and runs their callbacks at the start of a frame, in request order and within a time budget.</summary>
internal static class BackgroundWork
{
    private static readonly TimeSpan s_FrameBudget = TimeSpan.FromMilliseconds(8);
    private static readonly TimeSpan s_LongestWait = TimeSpan.FromSeconds(5);
    private static readonly List<(Task Work, Action Take)> s_Pending = [];

    /// <param name="work">The background task.</param>
    /// <param name="onCompleted">Called on the main thread in a later frame, even if the task failed.</param>
    public static void Track(Task work, Action onCompleted) => s_Pending.Add((work, onCompleted));

    public static void Deliver()
    {
        if (Host.Options.Lockstep)
            SpinWait.SpinUntil(static () => s_Pending.TrueForAll(static pending => pending.Work.IsCompleted));
        long start = Stopwatch.GetTimestamp();
        int count = s_Pending.Count;
        for (int i = 0; i < count && Host.IsWithinBudget(start, s_FrameBudget); i++)
        {
            (Task work, Action onCompleted) = s_Pending[i];
            if (!work.IsCompleted)
                continue;
            s_Pending.RemoveAt(i--);
            count--;
            Guard.Call(onCompleted, static t => t());
        }
    }

    /// <summary>Waits for the tasks, which must not write into the data folder of the next run or into a deleted one.</summary>
    internal static void Reset()
    {
        SpinWait.SpinUntil(static () => s_Pending.TrueForAll(static pending => pending.Work.IsCompleted), s_LongestWait);
        s_Pending.Clear();
    }
}
