namespace Ironvale.Engine;

/// <summary>
/// Finds out from the frames of normal play whether the GPU is too weak for them: whether many are late although the processor was done
/// early and nothing but the GPU was busy.
/// </summary>
public sealed class GpuTrial
{
    /// <summary>Seconds at the start that don't count, because shaders are still being compiled.</summary>
    private const double WARM_UP = 60;

    private const int FRAMES = 3600;

    /// <summary>The share of late frames from which play is no longer fluent. Loading and other hitches stay far below.</summary>
    private const double MOST_LATE = .25;

    private const double USUAL_RATE = 60;

    private double m_Seconds;
    private int m_Frames, m_Late;

    /// <summary>Set once the measured frames have shown it.</summary>
    public bool IsWeak { get; private set; }

    /// <param name="frame">Seconds from the frame before to this one.</param>
    /// <param name="processor">Seconds that the processor worked on it, without waiting for the display.</param>
    /// <param name="gpu">Seconds that the GPU needed to draw the world.</param>
    /// <param name="refreshRate">The display's; 0 if unknown.</param>
    public void Add(double frame, double processor, double gpu, double refreshRate)
    {
        m_Seconds += frame;
        if (m_Seconds < WARM_UP)
            return;
        double period = refreshRate > 0 ? Math.Max(FramePacer.GetRefreshes(refreshRate) / refreshRate, 1 / USUAL_RATE) : 1 / USUAL_RATE;

        // A strong GPU may slow down to save power, but only as long as frames are on time.
        if (frame > period * 1.3 && processor < frame / 2 && gpu > period / 2)
            m_Late++;
        if (++m_Frames < FRAMES)
            return;
        IsWeak |= m_Late > FRAMES * MOST_LATE;
        m_Frames = m_Late = 0;
    }
}
