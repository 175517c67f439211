/*
 * Sums the time between successive readings of Clock.Utc. Time is only counted when Update runs,
 * so the plain getters return the values of the last update, while the GetUpdated methods take a
 * reading first.
 */
namespace Ironvale.Game;

/// <summary>Measures wall-clock time, independent of the game's time scale.</summary>
public sealed class SafeStopwatch
{
    private DateTime m_LastUpdateTime;
    private float m_ElapsedTime;

    public SafeStopwatch() => Reset();

    /// <summary>The seconds measured by the last update.</summary>
    public float DeltaTime { get; private set; }

    public void Reset()
    {
        m_LastUpdateTime = Clock.Utc;
        DeltaTime = 0;
        m_ElapsedTime = 0;
    }

    public void Update()
    {
        // One reading ends this interval and starts the next, so no time is lost between updates.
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
