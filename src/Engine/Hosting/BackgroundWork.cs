using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Tracks background tasks and runs their callbacks at the start of a frame, in request order and within a time budget.</summary>
internal static class BackgroundWork
{
    private static readonly TimeSpan s_FrameBudget = TimeSpan.FromMilliseconds(8);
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

    internal static void Reset() => s_Pending.Clear();
}
