namespace Ironvale.Server;

/// <summary>The game's clock. Developers can set it and change its speed.</summary>
internal sealed class GameClock
{
    private readonly Lock m_Lock = new();
    private long m_RealStart = DateTime.UtcNow.Ticks;
    private long m_GameStart = DateTime.UtcNow.Ticks;

    public double Speed { get; private set; } = 1;

    /// <summary>Whole seconds since 1970.</summary>
    public long Now => Ticks / TimeSpan.TicksPerSecond;

    /// <summary>Ticks of 100 ns since 1970.</summary>
    public long Ticks => Read() - DateTime.UnixEpoch.Ticks;

    public void Set(long seconds, double speed)
    {
        lock (m_Lock)
        {
            m_GameStart = DateTime.UnixEpoch.AddSeconds(seconds).Ticks;
            m_RealStart = DateTime.UtcNow.Ticks;
            Speed = speed;
        }
    }

    private long Read()
    {
        lock (m_Lock)
            return m_GameStart + (long)((DateTime.UtcNow.Ticks - m_RealStart) * Speed);
    }
}
