namespace Ironvale.Game;

/// <summary>Pulses at intervals for its duration, reaching only some kinds of units.</summary>
public class PulsePassiveAbility : BasePulsePassive
{
    /// <summary>Reaches the whole field.</summary>
    [Authored] private bool m_Global;

    /// <summary>One flag for each <see cref="SoldierClass"/>; without any, buildings are reached too.</summary>
    [Authored] private bool[] m_FilterSoldierClass = [];
    [Authored] private TargetType m_TargetType = TargetType.Surface;
    [Authored] private float m_PulsePeriod = 1;
    private float m_BoundsTestTimer;

    public PulsePassiveAbility() => t_EffectRange = 5;

    public void ApplyPassives() => Pulse(GetTargets(t_EffectRange));

    public List<Unit> GetTargets(float radius)
    {
        UnitQuery query = AreaOf(radius).Query(m_Buff, m_Global);
        if (!m_Buff)
            query.ValidTarget();
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetTargetType(m_TargetType);
        query.AddSoldierClasses(m_FilterSoldierClass);
        return query.Query();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        m_BoundsTestTimer -= Time.Step;
        if (m_BoundsTestTimer > 0)
            return;

        m_BoundsTestTimer += m_PulsePeriod;
        ApplyPassives();
    }
}
