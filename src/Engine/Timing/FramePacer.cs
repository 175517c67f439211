namespace Ironvale.Engine;

/// <summary>
/// Decides how long each frame is shown and by how much the game advances. With vertical sync the display sets the pace, and above 75 Hz
/// frames last two to four refreshes. Where sync turns out not to work, as on a virtual display, each frame is followed by a wait.
/// </summary>
public sealed class FramePacer
{
    /// <summary>Seconds between two frames while the game is in the background.</summary>
    private const double BACKGROUND_PERIOD = .1;

    private const double USUAL_RATE = 60;

    /// <summary>A little more than 75 Hz, because displays are not exact.</summary>
    private const double HIGHEST_RATE = 76;

    private const int MOST_REFRESHES = 4;

    /// <summary>Frames between two looks at the measured rate.</summary>
    private const int SAMPLE = 60;

    /// <summary>
    /// By how much a display's real rate may differ from the reported one, as a share. With two monitors, some drivers wait for the other one.
    /// </summary>
    private const double INACCURACY = .25;

    /// <summary>Frames that are shorter than they should be by this share don't wait for the display.</summary>
    private const double TOO_FAST = .1;

    /// <summary>The part of a refresh by which a frame may be early or late and still count as on time.</summary>
    private const double TOLERANCE = .4;

    private const double LONGEST_SMOOTH_FRAME = .1;

    private double m_ReportedPeriod;

    /// <summary>The measured seconds of a refresh, or of a frame without sync.</summary>
    private double m_Period;

    /// <summary>Real time that the game has not made up yet.</summary>
    private double m_Lag;
    private double m_LastFrame;
    private double m_NextFrame;
    private double m_SampleTime;
    private double m_RegularTime;
    private int m_SampleFrames;
    private int m_RegularRefreshes;

    public FramePacer() => Follow(USUAL_RATE, sync: false);

    /// <summary>For how many refreshes each frame is shown; 0 without sync.</summary>
    public int SwapInterval { get; private set; }

    /// <summary>Starts over, on a display that may be another one.</summary>
    /// <param name="refreshRate">As the system reports it; 0 if unknown.</param>
    /// <param name="sync">Whether frames should wait for the display.</param>
    public void Follow(double refreshRate, bool sync)
    {
        if (!sync || refreshRate <= 0)
            refreshRate = USUAL_RATE;
        SwapInterval = sync ? Math.Clamp((int)Math.Ceiling(refreshRate / HIGHEST_RATE), 1, MOST_REFRESHES) : 0;
        m_Period = m_ReportedPeriod = 1 / refreshRate;
        m_Lag = 0;
        ClearSample();
    }

    /// <summary>Call at the start of a frame, when the one before has been presented.</summary>
    /// <param name="now">In seconds, on any clock.</param>
    /// <returns>The seconds by which the game advances: as long as a frame is shown, without the jitter of the clock.</returns>
    public double Begin(double now)
    {
        double elapsed = now - m_LastFrame, due = elapsed + m_Lag;
        m_LastFrame = now;
        int refreshes = Math.Max((int)Math.Round(due / m_Period), Math.Max(SwapInterval, 1));
        double step = refreshes * m_Period;
        bool isRegular = elapsed < LONGEST_SMOOTH_FRAME && Math.Abs(due - step) < m_Period * TOLERANCE;
        if (!isRegular)
            step = Math.Max(due, 0);
        m_Lag = due - step;
        Measure(elapsed, isRegular ? refreshes : 0);
        return step;
    }

    /// <summary>Like <see cref="Begin"/>, for a frame that isn't shown, and so says nothing about the display.</summary>
    public double BeginHidden(double now)
    {
        double due = Math.Max(now - m_LastFrame + m_Lag, 0);
        Skip(now);
        return due;
    }

    /// <summary>Call at the end of a frame.</summary>
    /// <param name="now">On the same clock as in <see cref="Begin"/>.</param>
    /// <param name="isInBackground">A few frames a second are enough.</param>
    /// <returns>The seconds to wait before the next frame.</returns>
    public double GetWait(double now, bool isInBackground)
    {
        double period = isInBackground ? BACKGROUND_PERIOD : SwapInterval == 0 ? m_ReportedPeriod : 0;
        // Counted from frame to frame, so that waits that end late don't add up.
        m_NextFrame = Math.Max(m_NextFrame + period, now);
        return m_NextFrame - now;
    }

    /// <summary>Leaves out the time since the last frame, in which the game did not run.</summary>
    public void Skip(double now) => (m_LastFrame, m_Lag) = (now, 0);

    private void Measure(double elapsed, int refreshes)
    {
        m_SampleTime += elapsed;
        m_RegularTime += refreshes > 0 ? elapsed : 0;
        m_RegularRefreshes += refreshes;
        if (++m_SampleFrames < SAMPLE)
            return;
        if (SwapInterval > 0)
            CheckSync(m_SampleTime / SAMPLE / m_ReportedPeriod);

        // The lag is made up over the next sample, so that all of its frames are equally long.
        if (m_RegularRefreshes >= SAMPLE / 2)
        {
            double measured = (m_RegularTime + m_Lag) / m_RegularRefreshes;
            m_Period = Math.Clamp(measured, m_ReportedPeriod * (1 - INACCURACY), m_ReportedPeriod * (1 + INACCURACY));
        }

        ClearSample();
    }

    /// <param name="refreshes">For how many refreshes frames are shown on average.</param>
    private void CheckSync(double refreshes)
    {
        if (refreshes >= SwapInterval * (1 - TOO_FAST))
            return;
        // Some drivers know only an interval of one refresh.
        if (refreshes >= 1 - TOO_FAST)
            SwapInterval = 1;
        else
            Follow(0, sync: false);
    }

    private void ClearSample() => (m_SampleTime, m_SampleFrames, m_RegularTime, m_RegularRefreshes) = (0, 0, 0, 0);
}
