/*
 * Turns an animator state's enter, update and exit calls into one OnStart, a run of OnUpdate and
 * one OnEnd for derived classes. Enter resets both flags, so the cycle repeats with each entry.
 * Time is taken from the state's normalised progress, not from a timer of its own. Exit ends
 * whatever has started but not ended; if the start was never reached, neither OnStart nor OnEnd is
 * called.
 */
namespace Ironvale.Game.SM;

/// <summary>Runs between two points in time, once each time a state is entered.</summary>
public abstract class BaseTimed : StateBehaviour
{
    private const float INSTANT = 0.00001f;

    /// <summary>Seconds into the state.</summary>
    public float m_StartTime;

    /// <summary>Zero or less means the end of the state.</summary>
    public float m_EndTime = -1 / 30f;

    private bool m_Started;
    private bool m_Ended;

    protected Unit? Unit { get; private set; }

    /// <summary>The unit's transform, or the animator's if there is no unit.</summary>
    protected Transform? Root { get; private set; }

    public override void Enter(Animator animator, StateInfo state, int layer)
    {
        m_Started = m_Ended = false;
        Unit ??= animator.Object.GetAbove<Unit>();
        Root ??= Unit?.Transform ?? animator.Transform;
        // A start time of zero runs on entry instead of waiting for the first update that finds
        // time above it.
        if (Math.Abs(m_StartTime) < INSTANT)
            Start(animator, state);
    }

    public override void Update(Animator animator, StateInfo state, int layer)
    {
        if (m_Ended)
            return;

        // Progress times length gives seconds: 0.3 of a 2 s state is 0.6, which passes a start
        // time of 0.5. At 0.7 s OnUpdate then receives 0.2.
        float time = state.Length * state.Normalised;
        if (!m_Started)
        {
            if (time > m_StartTime)
                Start(animator, state);
        }
        else if (m_EndTime > 0 && time > m_EndTime)
            End(animator, state);
        else
            OnUpdate(animator, state, time - m_StartTime);
    }

    public override void Exit(Animator animator, StateInfo state, int layer)
    {
        if (m_Started && !m_Ended)
            End(animator, state);
    }

    protected virtual void OnStart(Animator animator, StateInfo stateInfo)
    {
    }

    protected virtual void OnUpdate(Animator animator, StateInfo stateInfo, float timeSinceStart)
    {
    }

    protected virtual void OnEnd(Animator animator, StateInfo stateInfo)
    {
    }

    private void Start(Animator animator, StateInfo state)
    {
        m_Started = true;
        OnStart(animator, state);
    }

    private void End(Animator animator, StateInfo state)
    {
        m_Ended = true;
        OnEnd(animator, state);
    }
}
