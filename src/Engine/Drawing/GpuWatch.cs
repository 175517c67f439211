using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>
/// Measures what frames cost the GPU. If it has reserves, the world is supersampled; if it turns out to be weak, the quality is lower from the next
/// start on.
/// </summary>
internal static class GpuWatch
{
    private static GpuTrial? s_Trial;
    private static GpuReserve? s_Reserve;
    private static TimeSpan s_Submission;

    /// <summary>Call when the window is open and the preferences are loaded.</summary>
    public static void Start()
    {
        Device.RecogniseGpu();
        if (!Device.IsUntested)
        {
            s_Trial = null;
            return;
        }

        s_Trial = new GpuTrial();
        s_Reserve = Device.FindReserve();
        Supersample(s_Reserve.IsAmple);
    }

    /// <summary>Draws what the main camera sees. Only this is measured: drawing to the window itself may wait for the display.</summary>
    public static void Draw(DrawList world)
    {
        if (s_Trial == null)
        {
            world.Draw();
            return;
        }

        bool isMeasured = GpuTimer.Begin();
        long start = Stopwatch.GetTimestamp();
        world.Draw();
        s_Submission = Stopwatch.GetElapsedTime(start);
        if (isMeasured)
            GpuTimer.End();
    }

    /// <param name="before">When the last frame was presented.</param>
    /// <param name="start">When the drawing of this frame began.</param>
    /// <param name="end">When it was presented.</param>
    public static void EndFrame(long before, long start, long end)
    {
        if (s_Trial == null || !Graphics.ShowsWorld || Host.IsLoadingUrgent || Input.State.IsUnfocused)
            return;
        TimeSpan processor = Stopwatch.GetElapsedTime(before, start) + s_Submission;

        // A GPU is weak only if it is late without supersampling.
        if (!s_Reserve!.IsAmple)
            s_Trial.Add(Stopwatch.GetElapsedTime(before, end).TotalSeconds, processor.TotalSeconds, GpuTimer.Seconds, Display.RefreshRate);
        if (s_Reserve.Add(GpuTimer.Seconds))
        {
            Device.RememberReserve(s_Reserve.IsAmple);
            Supersample(s_Reserve.IsAmple);
        }

        if (!s_Trial.IsWeak)
            return;
        s_Trial = null;
        Device.RememberWeakGpu();
    }

    private static void Supersample(bool isAmple) => Graphics.Supersampling = isAmple ? 2 : 1;
}
