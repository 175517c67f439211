using System.Diagnostics;

namespace Ironvale.Engine;

/// <summary>Paces the frames of a run that a player watches.</summary>
internal sealed class RealTime
{
    /// <summary>Between two frames while the image is still, which nothing else would limit.</summary>
    private static readonly TimeSpan s_StillPause = TimeSpan.FromMilliseconds(15);

    private readonly Stopwatch m_Clock = Stopwatch.StartNew();
    private readonly FramePacer m_Pacer = new();
    private (double RefreshRate, bool Sync, bool HasFocus) m_Display;
    private int m_SwapInterval = -1;

    private double Now => m_Clock.Elapsed.TotalSeconds;

    private static bool IsInBackground => Host.RestsInBackground && Input.State.IsUnfocused;

    /// <returns>The seconds by which the game advances.</returns>
    public double BeginFrame()
    {
        if (Window.IsOpen)
            FollowDisplay();
        return Host.IsLoadingUrgent || Graphics.IsStill ? m_Pacer.BeginHidden(Now) : m_Pacer.Begin(Now);
    }

    public void EndFrame()
    {
        if (Host.IsLoadingUrgent)
            return;
        if (Graphics.IsStill)
        {
            Thread.Sleep(s_StillPause);
            return;
        }

        double wait = m_Pacer.GetWait(Now, IsInBackground);
        if (wait <= 0)
            return;
        // More exact than a sleep, at the price of some work.
        if (Window.IsOpen && !IsInBackground)
            Window.Wait(wait);
        else
            Thread.Sleep(TimeSpan.FromSeconds(wait));
    }

    /// <summary>Call after a pause, which the game doesn't make up for.</summary>
    public void Skip() => m_Pacer.Skip(Now);

    /// <summary>Starts measuring anew on another display, and when the window comes to the front: hidden ones may run without sync.</summary>
    private void FollowDisplay()
    {
        var display = (Display.RefreshRate, Display.VerticalSync, !Input.State.IsUnfocused);
        if (display != m_Display)
            m_Pacer.Follow(display.RefreshRate, display.VerticalSync);
        m_Display = display;
        if (m_SwapInterval != m_Pacer.SwapInterval)
            Window.SetSwapInterval(m_Pacer.SwapInterval);
        m_SwapInterval = m_Pacer.SwapInterval;
    }
}
