namespace Ironvale.Game;

/// <summary>An area that heals, damages or pushes behaviours in evenly spaced pulses, the first at once and the last at its end.</summary>
public class PulseWarhead : Warhead, ISpellTargeting
{
    public enum PassiveType
    {
        /// <summary>Heals the warhead's own team.</summary>
        Buff,

        /// <summary>Damages the enemy team.</summary>
        Debuff,
    }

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
    private float m_Timer = -1;
    private int m_Pulses;
    private int m_PulsesDone;

    private bool IsInstant => m_Duration < Util.EPSILON;

    public void TuneHealRadius(float radius) => m_Radius = radius;

    public void TuneSmokeRadiusMeters(float radius) => m_Radius = radius;

    public void TuneFireRadius(float radius) => m_Radius = radius;

    public void TuneHealDurationSec(float seconds) => m_Duration = seconds;

    public void TuneSmokeDurationSec(float seconds) => m_Duration = seconds;

    public void TuneFireDurationSec(float seconds) => m_Duration = seconds;

    public void TuneHealAmt(float amount) => m_TotalHPChange = amount;

    public void TuneOverallDamage(float amount) => m_TotalHPChange = amount;

    public override Vector3 GetExtents() => new(m_Radius);

    public virtual List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(m_Type == PassiveType.Buff ? GetTeam() : BraskUtil.GetEnemyTeam(GetTeam()));
        query.ValidTarget();
        query.SetRange(m_Radius, position);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetTargetType(m_TargetType);
        query.AddSoldierClasses(m_FilterSoldierClass);
        return query.Query(-1);
    }

    protected override void OnInit()
    {
        m_Action2.Instantiate(TunableHandle);
        if (m_Passive2.Instantiate(TunableHandle) is TimedPassive2 passive && !IsInstant)
            passive.m_Duration = m_PulsePeriod;
        int periods = Maths.Round(m_Duration / m_PulsePeriod);
        if (periods >= 1)
            m_PulsePeriod = m_Duration / periods;
        m_Pulses = periods + 1;
    }

    protected override bool OnBegin()
    {
        Position = HeightManager.AdjustPosition(Position);
        Rotation = Util.XZRotation(Rotation);
        m_FXObj = FXManager.Spawn(m_FXAOEPrefab, Position, Rotation, null, IsInstant, this);
        m_Timer = m_Duration;
        return true;
    }

    /// <summary>Pulses are counted, not timed one from another, so that the total is the same at every frame rate.</summary>
    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        while (m_PulsesDone < m_Pulses && (IsDone() || m_Duration - m_Timer >= m_PulsesDone * m_PulsePeriod))
        {
            m_PulsesDone++;
            ApplyPassive();
        }
    }

    protected override bool IsDone() => m_Timer < 0;

    protected override void OnEnd()
    {
        if (m_FXObj != null && !IsInstant)
            m_FXObj.Stop(kill: m_FXObj.GetTransform().Get<Animator>() != null);
    }

    private void ApplyPassive()
    {
        // A hit may run the shared query again.
        m_Targets.Clear();
        m_Targets.AddRange(GetTargets(Position));
        foreach (Unit unit in m_Targets)
        {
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

    private AttackInfo CreateAttack() => new(m_TotalHPChange / m_Pulses, heal: m_Type == PassiveType.Buff)
    {
        onHitAction2 = m_Action2.Instance,
        onHitPassive2 = m_Passive2.Instance,
    };
}
