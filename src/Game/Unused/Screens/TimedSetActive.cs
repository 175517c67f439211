namespace Ironvale.Game;

/// <summary>Hides its object after a while.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class TimedSetActive : Behaviour
{
    private float m_Timer;

    /// <summary>Seconds of game time.</summary>
    [Authored] public float SleepAfter { get; private set; }

    /// <summary>Hides the object in the next frame.</summary>
    public void CloseThisButton() => m_Timer = SleepAfter;

    protected override void WhenEnabled() => m_Timer = 0;

    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        if (m_Timer < SleepAfter)
            return;
        m_Timer = 0;
        UIZoopAnimation.StartZoop(Object, false);
    }
}
