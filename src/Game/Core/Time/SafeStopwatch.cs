namespace Ironvale.Game;

/// <summary>Measures time on the wall clock, whatever the game's time does.</summary>
public sealed class SafeStopwatch
{
    private DateTime m_LastUpdateTime;
    private float m_ElapsedTime;

    public SafeStopwatch() => Reset();

    /// <summary>What the last update measured, in seconds.</summary>
    public float DeltaTime { get; private set; }

    public void Reset()
    {
        m_LastUpdateTime = Clock.Utc;
        DeltaTime = 0;
        m_ElapsedTime = 0;
    }

    public void Update()
    {
        DateTime now = Clock.Utc;
        DeltaTime = (float)(now - m_LastUpdateTime).TotalSeconds;
        m_ElapsedTime += DeltaTime;
        m_LastUpdateTime = now;
    }

    public float GetElapsedTime() => m_ElapsedTime;

    public float GetUpdatedDeltaTime()
    {
        Update();
        return DeltaTime;
    }

    public float GetUpdatedElapsedTime()
    {
        Update();
        return m_ElapsedTime;
    }
}
