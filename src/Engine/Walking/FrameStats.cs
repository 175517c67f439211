using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Writes one line per frame: its duration, its working time, and what was drawn and allocated.</summary>
public static class FrameStats
{
    private const string HEAD = "milliseconds,working,calls,triangles,bytes";

    private static StreamWriter? s_File;
    private static long s_Began;
    private static long s_Bytes;
    private static double s_Working;

    /// <summary>Records until the run ends.</summary>
    public static void Record(string file)
    {
        s_File = new StreamWriter(file);
        s_File.WriteLine(HEAD);
        s_Began = 0;
    }

    /// <summary>Starts a frame and completes the previous one.</summary>
    internal static void Begin()
    {
        if (s_File == null)
            return;
        long now = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        if (s_Began != 0)
        {
            (int calls, int triangles) = Graphics.Drawn;
            s_File.WriteLine(FormattableString.Invariant(
                $"{Stopwatch.GetElapsedTime(s_Began, now).TotalMilliseconds:0.00},{s_Working:0.00},{calls},{triangles},{bytes - s_Bytes}"));
        }

        s_Bytes = GC.GetAllocatedBytesForCurrentThread();
        s_Began = Stopwatch.GetTimestamp();
    }

    /// <summary>Marks the end of the frame's work; the rest is waiting for the display.</summary>
    internal static void EndWork()
    {
        if (s_File != null)
            s_Working = Stopwatch.GetElapsedTime(s_Began).TotalMilliseconds;
    }

    internal static void Reset()
    {
        s_File?.Dispose();
        s_File = null;
    }
}
