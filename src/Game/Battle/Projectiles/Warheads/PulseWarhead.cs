/*
 * Affects the units around a fixed point in pulses, with a clock deciding how many are due each
 * frame. OnInit builds that clock and the tuned action and passive, so it must run before
 * activation calls OnBegin. Each pulse then queries the targets afresh, so units may enter or
 * leave between pulses. The base class calls OnEnd and destroys the copy once the clock is done.
 */
namespace Ironvale.Game;

/// <summary>An area that heals, damages or pushes behaviours in evenly spaced pulses, the first at once and the last at its end.</summary>
public class PulseWarhead : Warhead, ISpellTargeting
{
    public PassiveType m_Type;
    public TargetType m_TargetType = TargetType.Surface;

    /// <summary>One flag for each <see cref="SoldierClass"/>; without any, buildings are affected too.</summary>
    public bool[] m_FilterSoldierClass = [];

    public float m_Radius = 10;
    public float m_Duration = 10;

    /// <summary>Seconds; adjusted so that a whole number of periods fills the duration.</summary>
    public float m_PulsePeriod = 1;

    /// <summary>Over the whole duration, as a positive amount.</summary>
    public float m_TotalHPChange;

    public Template? m_FXAOEPrefab;
    public Template? m_FXOnHitPrefab;
    public TunableActionReference m_Action2 = new();
    public TunablePassiveReference m_Passive2 = new();

    private readonly List<Unit> m_Targets = [];
    private FXInstance? m_FXObj;
    private PulseClock m_Clock = null!;

    public void TuneHealRadius(float radius) => m_Radius = radius;

    public void TuneSmokeRadiusMeters(float radius) => m_Radius = radius;

    public void TuneFireRadius(float radius) => m_Radius = radius;

    /// <summary>
    /// The duration counts only when OnInit next builds the clock, whereas the radius is read again
    /// at each pulse.
    /// </summary>
    public void TuneHealDurationSec(float seconds) => m_Duration = seconds;

    public void TuneSmokeDurationSec(float seconds) => m_Duration = seconds;

    public void TuneFireDurationSec(float seconds) => m_Duration = seconds;

    public void TuneHealAmt(float amount) => m_TotalHPChange = amount;

    public void TuneOverallDamage(float amount) => m_TotalHPChange = amount;

    public override Vector3 GetExtents() => new(m_Radius);

    public virtual List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = UnitManager.GetQuery();
        // Only Buff selects the warhead's own team; every other type selects the enemy team.
        query.SetTeam(m_Type == PassiveType.Buff ? GetTeam() : BraskUtil.GetEnemyTeam(GetTeam()));
        query.ValidTarget();
        query.SetRange(m_Radius, position);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetTargetType(m_TargetType);
        query.AddSoldierClasses(m_FilterSoldierClass);
        return query.Query();
    }

    protected override void OnInit()
    {
        m_Action2.Instantiate(TunableHandle);
        // OnInit runs after tuning and again after initialisation, so the clock is rebuilt from
        // the current values.
        m_Clock = new PulseClock(m_Duration, m_PulsePeriod);
        // Each pulse pushes the passive again, so a timed one is given the length of one period
        // instead of its own.
        if (m_Passive2.Instantiate(TunableHandle) is TimedPassive2 passive && !m_Clock.IsInstant)
            passive.m_Duration = m_PulsePeriod;
    }

    protected override bool OnBegin()
    {
        Position = HeightManager.AdjustPosition(Position);
        Rotation = Util.XZRotation(Rotation);
        m_FXObj = FXManager.Spawn(m_FXAOEPrefab, Position, Rotation, null, m_Clock.IsInstant, this);
        m_Clock.Restart();
        return true;
    }

    protected override void OnUpdate()
    {
        // A frame may owe no pulse or several; each one due finds its targets and applies its
        // effect separately.
        for (int due = m_Clock.Advance(); due > 0; due--)
            ApplyPassive();
    }

    protected override bool IsDone() => m_Clock.IsDone;

    protected override void OnEnd()
    {
        // Only an area that lasts has its effect stopped here; one with an Animator is killed
        // outright.
        if (m_FXObj != null && !m_Clock.IsInstant)
            m_FXObj.Stop(kill: m_FXObj.GetTransform().Get<Animator>() != null);
    }

    private void ApplyPassive()
    {
        // A hit may run the shared query again.
        m_Targets.Clear();
        m_Targets.AddRange(GetTargets(Position));
        foreach (Unit unit in m_Targets)
        {
            // With no health to change, the behaviours are pushed directly; otherwise the hit
            // carries them.
            if (Util.Approximately(m_TotalHPChange, 0))
                PushBehaviours(unit);
            else
                HitManager.ApplyHit(new Hit(null, unit, CreateAttack()));
            FXManager.Spawn(m_FXOnHitPrefab, unit.GetCenter(), Quaternion.Identity, unit.GetRootTransform(), autoLifetime: true);
        }
    }

    private void PushBehaviours(Unit unit)
    {
        if (m_Action2.Instance is { } action)
            unit.PushAction(action);
        if (m_Passive2.Instance is { } passive)
            unit.PushPassive(passive);
    }

    /// <summary>
    /// Splits the total evenly: 100 over 5 pulses gives 20 a hit, and a unit present for only 2
    /// gets 40. The heal flag, not the sign, makes it healing.
    /// </summary>
    private AttackInfo CreateAttack() => new(m_TotalHPChange / m_Clock.Pulses, heal: m_Type == PassiveType.Buff)
    {
        onHitAction2 = m_Action2.Instance,
        onHitPassive2 = m_Passive2.Instance,
    };
}
