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
    private const double HIGHEST_RATE = 77;

    private const int MOST_REFRESHES = 4;

    /// <summary>Frames between two looks at the measured rate.</summary>
    private const int SAMPLE = 30;

    /// <summary>Frames that differ from most by this share say nothing about the display.</summary>
    private const double LARGEST_DIFFERENCE = .2;

    /// <summary>Frames that are shorter than they should be by this share don't wait for the display.</summary>
    private const double TOO_FAST = .1;

    /// <summary>The part of a refresh by which a frame may be early or late and still count as on time.</summary>
    private const double TOLERANCE = .4;

    private const double LONGEST_SMOOTH_FRAME = .1;

    /// <summary>How long the frames of a sample took, in seconds.</summary>
    private readonly double[] m_Sample = new double[SAMPLE];

    private double m_ReportedPeriod;

    /// <summary>
    /// The shortest refresh known, in seconds. Real ones may be shorter or longer than reported: with two monitors, some drivers wait for the
    /// other one.
    /// </summary>
    private double m_ShortestPeriod;

    /// <summary>Frames last a multiple of these seconds: a refresh, or a frame without sync.</summary>
    private double m_Period;

    /// <summary>Real time that the game has not made up yet.</summary>
    private double m_Lag;
    private double m_LastFrame;
    private double m_NextFrame;
    private int m_SampleFrames;
    private int m_LongestInterval;

    public FramePacer() => Follow(USUAL_RATE, sync: false);

    /// <summary>For how many refreshes each frame is shown; 0 without sync.</summary>
    public int SwapInterval { get; private set; }

    /// <summary>Returns for how many refreshes of a display each frame should be shown.</summary>
    internal static int GetRefreshes(double refreshRate) => Math.Clamp((int)Math.Ceiling(refreshRate / HIGHEST_RATE), 1, MOST_REFRESHES);

    /// <summary>Starts over, on a display that may be another one.</summary>
    /// <param name="refreshRate">As the system reports it; 0 if unknown.</param>
    /// <param name="sync">Whether frames should wait for the display.</param>
    public void Follow(double refreshRate, bool sync)
    {
        if (!sync || refreshRate <= 0)
            refreshRate = USUAL_RATE;
        m_Period = m_ShortestPeriod = m_ReportedPeriod = 1 / refreshRate;
        m_LongestInterval = MOST_REFRESHES;
        SwapInterval = sync ? GetInterval(m_Period) : 0;
        m_Lag = 0;
        m_SampleFrames = 0;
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
        Measure(elapsed);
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
        double period = isInBackground ? BACKGROUND_PERIOD
            : SwapInterval == 0 ? m_ReportedPeriod
            : 0;
        // Counted from frame to frame, so that waits that end late don't add up.
        m_NextFrame = Math.Max(m_NextFrame + period, now);
        return m_NextFrame - now;
    }

    /// <summary>Leaves out the time since the last frame, in which the game did not run.</summary>
    public void Skip(double now)
    {
        m_LastFrame = now;
        m_Lag = 0;
    }

    private void Measure(double elapsed)
    {
        m_Sample[m_SampleFrames++] = elapsed;
        if (m_SampleFrames < SAMPLE)
            return;
        m_SampleFrames = 0;
        double frame = GetUsualFrame();
        // The lag is made up over the next sample, so that all of its frames are equally long.
        m_Period = (frame + m_Lag / SAMPLE) / Math.Max(Math.Round(frame / m_ReportedPeriod), Math.Max(SwapInterval, 1));
        if (SwapInterval > 0)
            CheckSync(frame / SwapInterval);
    }

    /// <summary>Returns the average of the sample, apart from frames that took much longer or shorter than most.</summary>
    private double GetUsualFrame()
    {
        Array.Sort(m_Sample);
        double median = m_Sample[SAMPLE / 2];
        return m_Sample.Where(frame => Math.Abs(frame - median) < median * LARGEST_DIFFERENCE).Average();
    }

    /// <param name="period">The seconds of a refresh, if frames were shown for as many as they should.</param>
    private void CheckSync(double period)
    {
        if (period < m_ShortestPeriod * (1 - TOO_FAST))
        {
            // Either the display is faster than reported, or frames don't wait for it: then even the longest interval changes nothing.
            if (SwapInterval == MOST_REFRESHES)
            {
                if (period * SwapInterval < m_ReportedPeriod * (1 - TOO_FAST))
                {
                    Follow(0, sync: false);
                    return;
                }

                // Some drivers know only an interval of one refresh.
                m_LongestInterval = 1;
            }

            m_ShortestPeriod = period;
        }

        // On a slow machine this may be too short, which does no harm: late frames don't wait.
        SwapInterval = GetInterval(period);
    }

    private int GetInterval(double period) => Math.Min(GetRefreshes(1 / period), m_LongestInterval);
}
