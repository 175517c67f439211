namespace Ironvale.Game;

/// <summary>
/// Spreads pulses evenly over a duration, the first at once and the last at its end. They are counted, not timed one from another,
/// so that their total is the same at every frame rate.
/// </summary>
public sealed class PulseClock
{
    private readonly float m_Duration;
    private float m_Time;
    private int m_PulsesDone;

    /// <param name="period">Adjusted so that a whole number of periods fills the duration.</param>
    public PulseClock(float duration, float period)
    {
        int periods = Maths.Round(duration / period);
        m_Duration = duration;
        Period = periods > 0 ? duration / periods : period;
        Pulses = periods + 1;
    }

    public float Period { get; }

    public int Pulses { get; }

    public bool IsInstant => m_Duration < Util.EPSILON;

    public bool IsDone => m_Time > m_Duration;

    public float RemainingShare => IsInstant ? 1 : Maths.Clamp01(1 - m_Time / m_Duration);

    public void Restart()
    {
        m_Time = 0;
        m_PulsesDone = 0;
    }

    /// <returns>The number of pulses that fall into this frame.</returns>
    public int Advance()
    {
        int before = m_PulsesDone;
        m_Time += Time.Step;
        m_PulsesDone = IsDone ? Pulses : Math.Min((int)(m_Time / Period) + 1, Pulses);
        return m_PulsesDone - before;
    }
}
