namespace Ironvale.Game;

/// <summary>Makes the unit prefer the one that taunted it, for as long as that one is a valid target.</summary>
public sealed class TauntedPassive2 : TimedPassive2
{
    /// <summary>Authored so that it survives the copy made by a push.</summary>
    [Authored] private int m_TargetID;

    private Unit? m_Target;
    private int m_PriorityHandle = PriorityTarget.INVALID_ID;

    /// <summary>Null until it has begun.</summary>
    public Unit? Taunter => m_Target;

    private PriorityTargets? Priorities => (m_Unit.GetTargeting() as TargetingSO)?.GetPriorities();

    public void SetTarget(Unit taunter) => SetTargetID(taunter.GetID());

    public void SetTargetID(int taunterID) => m_TargetID = taunterID;

    public override void OnPushedAgain(UnitProcess pushed)
    {
        var latest = (TauntedPassive2)pushed;
        m_Duration = latest.m_Duration;
        SetTargetID(latest.m_TargetID);
    }

    public override bool CanBeginPassive() => BraskUtil.CanAttack(m_Unit.GetData())
        && (FindTaunter() is not { } taunter || m_Unit.GetTargeting() is not TargetingSO targeting || targeting.HasWeaponFor(taunter));

    public override bool IsPassiveDone() => !m_Target.Exists() || !BraskUtil.IsValidTarget(m_Target) || base.IsPassiveDone();

    protected override void OnBegin()
    {
        base.OnBegin();
        m_Target = FindTaunter();
        if (m_Target == null)
            return;
        m_PriorityHandle = Priorities?.SetTargetPriority(m_Target, PriorityTarget.Weight.Taunt) ?? PriorityTarget.INVALID_ID;

        // A gun that he is too near or too far for goes on as before.
        if (m_Unit.GetTargeting() is not TargetingSO targeting || targeting.AutoTarget() != m_Target)
            return;

        // The next scan may be a while off, and a beam that begins again before it would hold the old target.
        targeting.SetTarget(m_Target);
        if (m_Unit.GetCurrentAction() is { } action && action.GetTarget() != m_Target)
            m_Unit.ResetAI(Priority.Skill);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (m_PriorityHandle != PriorityTarget.INVALID_ID)
            Priorities?.ClearTargetPriority(m_PriorityHandle);
        m_PriorityHandle = PriorityTarget.INVALID_ID;
    }

    private Unit? FindTaunter() => UnitManager.Get()?.GetUnit(m_TargetID);
}
