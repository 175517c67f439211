using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>
/// Work of other threads that somebody waits for. Finished work is handed over at the start of a frame: what was asked
/// for first comes first, and not so much at once that the frame would stutter.
/// </summary>
internal static class BackgroundWork
{
    private static readonly TimeSpan s_FrameBudget = TimeSpan.FromMilliseconds(8);
    private static readonly List<(Task Work, Action Take)> s_Expected = [];

    /// <param name="work">Runs elsewhere.</param>
    /// <param name="onCompleted">Called on the main thread in a later frame, also when the work has failed.</param>
    public static void Track(Task work, Action onCompleted) => s_Expected.Add((work, onCompleted));

    public static void Deliver()
    {
        long start = Stopwatch.GetTimestamp();
        int count = s_Expected.Count;
        for (int i = 0; i < count && Stopwatch.GetElapsedTime(start) < s_FrameBudget; i++)
        {
            (Task work, Action onCompleted) = s_Expected[i];
            if (!work.IsCompleted)
                continue;
            s_Expected.RemoveAt(i--);
            count--;
            Guard.Call(onCompleted, static t => t());
        }
    }

    internal static void Reset() => s_Expected.Clear();
}
