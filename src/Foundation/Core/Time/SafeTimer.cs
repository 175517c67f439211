using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Counts down in wall-clock time, independent of the game's time scale.</summary>
public sealed class SafeTimer
{
    private DateTime m_LastUpdateTime;

    /// <summary>
    /// A double: subtracting one frame from hours in a float would make the timer run too fast, too slow or not at all.
    /// </summary>
    private double m_RemainingTime = -1;

    /// <summary>Creates an idle timer, which reports that it is done.</summary>
    public SafeTimer()
    {
    }

    public SafeTimer(float duration) => InitTimer(duration);

    public void InitTimer(float duration)
    {
        m_RemainingTime = duration;
        m_LastUpdateTime = Clock.Utc;
    }

    /// <summary>Advances the timer by the full time since the last call.</summary>
    public void Update()
    {
        if (IsDone())
            return;
        DateTime now = Clock.Utc;
        m_RemainingTime -= (now - m_LastUpdateTime).TotalSeconds;
        m_LastUpdateTime = now;
    }

    public float GetRemainingTime() => (float)Math.Max(m_RemainingTime, 0);

    /// <summary>Lengthens or shortens a running timer; a finished one is not affected.</summary>
    public void ApplyDeltaTime(float deltaTime)
    {
        if (!IsDone())
            m_RemainingTime += deltaTime;
    }

    public bool IsDone() => m_RemainingTime < Util.EPSILON;
}
