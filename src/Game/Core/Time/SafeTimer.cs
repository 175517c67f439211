using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Counts a duration down on the wall clock, whatever the game's time does.</summary>
public sealed class SafeTimer
{
    private DateTime m_LastUpdateTime;
    private float m_RemainingTime = -1;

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
        m_RemainingTime -= (float)(now - m_LastUpdateTime).TotalSeconds;
        m_LastUpdateTime = now;
    }

    public float GetRemainingTime() => MathF.Max(m_RemainingTime, 0);

    /// <summary>Lengthens or shortens a running timer; a done one stays done.</summary>
    public void ApplyDeltaTime(float deltaTime)
    {
        if (!IsDone())
            m_RemainingTime += deltaTime;
    }

    public bool IsDone() => m_RemainingTime < Util.EPSILON;
}
