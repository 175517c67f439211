namespace Ironvale.Game;

/// <summary>Targeting of the healers: allies, preferring wounded fighters within reach.</summary>
public class HealTargetingSO : BaseTargetingSO
{
    private const string FOCUS_SINGLE_TARGET = "FocusSingleTarget";

    /// <summary>More than all weights together: a repairer must not wait beside a friend who only lacks health.</summary>
    private const float NO_PATIENT_PENALTY = 1000;

    /// <summary>Heals the health of humans.</summary>
    public bool m_Organic = true;

    /// <summary>Repairs the armour of everything else.</summary>
    public bool m_Mechanical = true;

    /// <summary>Penalty for a candidate that can't attack.</summary>
    [Authored] private float m_HealerWeight = 10;

    [Authored] private float m_OutOfRangeWeight = 10;
    [Authored] private float m_FullHealthWeight = 10;

    /// <summary>Penalty for each missing share of health.</summary>
    [Authored] private float m_PercentHealthWeight = 1;

    /// <summary>Heals only its own squad.</summary>
    [Authored] private bool m_FocusSquadMember;

    public override void InitializeMSG(Unit unit)
    {
        base.InitializeMSG(unit);
        m_FocusSquadMember |= unit.GetTunableHandle().TryGetValue(FOCUS_SINGLE_TARGET, out TunableValue focus)
            && string.Equals(focus.StringValue, bool.TrueString, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>
    /// A turret that was taken over has nothing to mend, and is an enemy again in a moment. A hidden friend is followed only while it needs
    /// treatment, because enemies would fire at the healer instead.
    /// </summary>
    public override bool CanBeOrderedTo(Unit unit) =>
        unit != m_Unit
        && !BraskUtil.IsBuilding(unit)
        && !unit.GetHealth().IsDead()
        && BraskUtil.IsAlly(m_Unit, unit)
        && TargetingSO.CanTargetType(m_Unit.GetData().m_TargetType, unit)
        && (!m_FocusSquadMember || unit.GetSquad() == m_Unit.GetSquad())
        && !unit.IsInVehicle()
        && (BraskUtil.IsValidTarget(unit) || CanTreat(unit))
        && (m_Organic == m_Mechanical || m_Organic == BraskUtil.IsHuman(unit))
        && base.CanBeOrderedTo(unit);

    public override float CalculateTargetPriority(Unit unit)
    {
        // An order ends with the need for it; others may have treated the patient first.
        float score = CanTreat(unit) ? GetPriorities().GetPriority(unit) : NO_PATIENT_PENALTY;
        if (!unit.GetData().CanAttack())
            score += m_HealerWeight;

        float reach = m_Unit.GetEngageDistance();
        if (!BraskUtil.UnitsInRange(m_Unit, unit, reach))
            score += m_OutOfRangeWeight + BraskUtil.DistanceBetweenUnits(m_Unit, unit) - reach;
        if (m_Mechanical)
            score += ScoreShare(unit.GetHealth().GetBonusPercent());
        if (m_Organic)
            score += ScoreShare(unit.GetHealth().GetRemainingHealthPercentage());
        return score;
    }

    /// <summary>
    /// The way to a friend may lead out of range of him at first. With nobody to treat, a healer that then turned to another one in range
    /// would march to and fro between them.
    /// </summary>
    protected override bool KeepsTarget(Unit best) =>
        m_Unit.IsMoving() && !CanTreat(best) && GetTarget() is { } target && !target.IsMoving() && CanTarget(target);

    private bool CanTreat(Unit unit) => m_Unit.GetAction<HealAction2>()?.CanTreat(unit) != false;

    private float ScoreShare(float share) => Util.Approximately(share, 1) ? m_FullHealthWeight : m_PercentHealthWeight * (1 - share);
}
