namespace Ironvale.Server;

/// <summary>The game's clock. Developers can set it and change its speed.</summary>
/// <param name="computer">The computer's clock, which can be wrong.</param>
internal sealed class GameClock(TimeProvider computer)
{
    private readonly Lock m_Lock = new();
    private long m_RealStart = computer.GetUtcNow().Ticks;
    private long m_GameStart = computer.GetUtcNow().Ticks;
    private long m_Earliest, m_Continued, m_ContinuedAt;

    public double Speed { get; private set; } = 1;

    /// <summary>Whole seconds since 1970.</summary>
    public long Now => Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Ticks of 100 ns since 1970.</summary>
    public long Ticks => Read() - DateTime.UnixEpoch.Ticks;

    public void Set(DateTime time, double speed)
    {
        lock (m_Lock)
        {
            m_GameStart = time.ToUniversalTime().Ticks;
            m_RealStart = ReadComputer();
            Speed = speed;
        }
    }

    /// <summary>Keeps the fraction of the second, so that a clock which is moved often stays in step with others.</summary>
    public void Move(TimeSpan by)
    {
        lock (m_Lock)
            m_GameStart += by.Ticks;
    }

    /// <summary>Goes on from the given time for as long as the computer's clock shows a date before the earliest possible one.</summary>
    public void Continue(long seconds, DateTime earliest)
    {
        lock (m_Lock)
        {
            m_Earliest = earliest.Ticks;
            m_Continued = DateTime.UnixEpoch.AddSeconds(seconds).Ticks;
            m_ContinuedAt = computer.GetTimestamp();
        }
    }

    private long Read()
    {
        lock (m_Lock)
            return m_GameStart + (long)((ReadComputer() - m_RealStart) * Speed);
    }

    private long ReadComputer()
    {
        long now = computer.GetUtcNow().Ticks;
        return now < m_Earliest ? m_Continued + computer.GetElapsedTime(m_ContinuedAt).Ticks : now;
    }
}
