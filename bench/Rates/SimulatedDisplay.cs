namespace Ironvale.Bench.Rates;

/// <summary>A display that shows the game's frames, on a clock of its own.</summary>
/// <param name="rate">Refreshes per second.</param>
/// <param name="longestInterval">The longest interval between frames that the driver can keep; 0 if vertical sync doesn't work.</param>
internal sealed class SimulatedDisplay(double rate, int longestInterval = 4)
{
    /// <summary>Seconds by which the game wakes up too late.</summary>
    private const double JITTER = .0006;

    /// <summary>How long a frame is in the making.</summary>
    private const double SHORTEST_WORK = .002, LONGEST_WORK = .007;

    private readonly Random m_Random = new(1);
    private double m_Now;

    /// <summary>When the last frame appeared.</summary>
    private double m_Shown;

    /// <summary>Refreshes per second; may change while the game runs.</summary>
    public double Rate { get; set; } = rate;

    /// <summary>Runs the pacer's frames, and returns for each how long it stayed on the display and by how much the game advanced.</summary>
    public IEnumerable<(int Refreshes, double Seconds, double Step)> Show(FramePacer pacer, int frames)
    {
        double before = 0;
        for (int i = 0; i < frames; i++)
        {
            double step = pacer.Begin(m_Now);
            m_Now += SHORTEST_WORK + m_Random.NextDouble() * (LONGEST_WORK - SHORTEST_WORK);
            int refreshes = Present(Math.Min(pacer.SwapInterval, longestInterval));
            yield return (refreshes, m_Now - before, step);
            before = m_Now;
            if (pacer.GetWait(m_Now, isInBackground: false) is > 0 and var wait)
                Sleep(m_Now + wait);
        }
    }

    /// <returns>For how many refreshes the frame before was shown.</returns>
    private int Present(int interval)
    {
        int shown = Math.Max((int)Math.Ceiling((m_Now - m_Shown) * Rate), interval);
        m_Shown += shown / Rate;
        if (interval > 0)
            Sleep(m_Shown);
        return shown;
    }

    private void Sleep(double until) => m_Now = until + m_Random.NextDouble() * JITTER;
}
