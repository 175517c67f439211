namespace Ironvale.Game;

/// <summary>Keeps the unit's main weapon disallowed until the unit has stood still for a set-up time.</summary>
public sealed class SetupAttackAction2 : Action2
{
    /// <summary>A unit that has shifted less than this counts as standing still.</summary>
    private const float STILL_DISTANCE = 0.1f;

    [Authored] private float m_SetupTime = 3;

    private float m_Timer;
    private AttackAction2? m_Action;
    private Vector3 m_PreviousPos;

    /// <summary>By the unit's own place, because a hit makes its body flinch.</summary>
    private bool HasMoved => Vector3.Distance(m_Unit.GetPosition(), m_PreviousPos) >= STILL_DISTANCE;

    public void TuneSetupTime(float seconds) => m_SetupTime = seconds;

    /// <summary>
    /// A set-up that an order has interrupted goes on. With nobody to aim at, an attacker may have to walk on first; a defender gets ready for
    /// whoever comes.
    /// </summary>
    public override bool CanDoAction(Unit? target) => (target != null || m_Unit.GetTeam() == Team.Defender) && (HasMoved || !IsActionDone());

    public override bool IsActionDone() => m_Timer >= m_SetupTime;

    public override void Update()
    {
        m_Timer += Time.Step;
        if (m_Action == null)
            return;

        if (m_Timer >= m_SetupTime)
        {
            m_Action.SetAllowed(!HasMoved);
            if (HasMoved)
                m_Timer = 0;
        }
        else if (m_Unit.GetCurrentAction()?.GetType() == typeof(AttackAction2))
        {
            m_Action.SetAllowed(false);
        }
    }

    protected override void OnBegin()
    {
        if (HasMoved)
        {
            m_PreviousPos = m_Unit.GetPosition();
            m_Timer = 0;
        }
        m_Action = m_Unit.GetAction<AttackAction2>();
    }

    /// <summary>The squad may have chosen another target meanwhile. The first shot comes before the way there, or the set-up was for nothing.</summary>
    protected override void OnEnd()
    {
        if (!IsActionDone() || m_Unit.GetHealth().IsDead())
            return;
        if (GetLivingTarget() == null)
            m_Unit.GetTargeting()?.TurnToNext();
        m_Action?.Request();
    }
}
