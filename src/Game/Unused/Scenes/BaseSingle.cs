namespace Ironvale.Game.SM;

/// <summary>Runs once each time a state is entered.</summary>
/// <remarks>Unused: no animator state has it.</remarks>
public abstract class BaseSingle : StateBehaviour
{
    protected const float INSTANT = 0.00001f;

    /// <summary>Seconds into the state.</summary>
    public float m_Time = -1 / 30f;

    private bool m_Done;

    /// <summary>The unit's transform, or the animator's if there is no unit.</summary>
    protected Transform? Root { get; private set; }

    public override void Enter(Animator animator, StateInfo state, int layer)
    {
        m_Done = false;
        Root ??= (animator.Object.GetAbove<Unit>() as Component ?? animator).Transform;
        if (Math.Abs(m_Time) < INSTANT)
            Start(animator, state);
    }

    public override void Update(Animator animator, StateInfo state, int layer)
    {
        if (!m_Done && m_Time < state.Length * state.Normalised)
            Start(animator, state);
    }

    public override void Exit(Animator animator, StateInfo state, int layer)
    {
        if (!m_Done && m_Time <= -INSTANT)
            Start(animator, state);
    }

    protected virtual void OnStart(Animator animator, StateInfo stateInfo)
    {
    }

    private void Start(Animator animator, StateInfo state)
    {
        m_Done = true;
        OnStart(animator, state);
    }
}
