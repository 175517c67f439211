using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Counts a duration down on the wall clock, whatever the game's time does.</summary>
public sealed class SafeTimer
{
    private DateTime m_LastUpdateTime;

    /// <summary>A frame is too short to be taken off hours in a float: the timer would run too fast, too slow or not at all.</summary>
    private double m_RemainingTime = -1;

    /// <summary>An idle timer, which reads as done.</summary>
    public SafeTimer()
    {
    }

    public SafeTimer(float duration) => InitTimer(duration);

    public void InitTimer(float duration)
    {
        m_RemainingTime = duration;
        m_LastUpdateTime = Clock.Utc;
    }

    /// <summary>Time passes only here; what passed since the last call counts in full.</summary>
    public void Update()
    {
        if (IsDone())
            return;
        DateTime now = Clock.Utc;
        m_RemainingTime -= (now - m_LastUpdateTime).TotalSeconds;
        m_LastUpdateTime = now;
    }

    public float GetRemainingTime() => (float)Math.Max(m_RemainingTime, 0);

    /// <summary>Lengthens or shortens a running timer; a done one stays done.</summary>
    public void ApplyDeltaTime(float deltaTime)
    {
        if (!IsDone())
            m_RemainingTime += deltaTime;
    }

    public bool IsDone() => m_RemainingTime < Util.EPSILON;
}
