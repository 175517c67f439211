namespace Ironvale.Game;

/// <summary>The hero puts up a decoy that draws the fire of the enemies around it until it falls or its time is up.</summary>
public sealed class DecoySpell : LeaderSpell, IUnitDependency
{
    private const float FATAL_DAMAGE = 100000;

    /// <summary>Only picks the enemies that count as targets; the decoy's own aura taunts them.</summary>
    public TunablePassiveReference m_TauntPassive = new();
    public UnitID m_SummonUnitID = new();
    public float t_DecoyRadius = 5;
    public float t_DecoyHealth = 300;

    /// <summary>Seconds from the cast, its animation included.</summary>
    public float m_DecoyDuration = 10;

    private Unit? m_Target;
    private float m_Timer;

    private bool IsDecoyAlive => !UnitSlots.IsFree(m_Target);

    public void TuneSpawnUnitID(string name) => m_SummonUnitID.SetName(name);

    public void TuneDecoyDuration(float seconds) => m_DecoyDuration = seconds;

    public int[] GetDependencies() => [GetUnitID()];

    public override int GetUnitID() => m_SummonUnitID.GetID();

    public override Vector2 GetExtents() => new(t_DecoyRadius);

    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, t_DecoyRadius);
        if (m_TauntPassive.Instance is TauntedPassive2 taunt && UnitManager.Get()!.GetLeader() is { } hero)
        {
            // The decoy, which doesn't exist yet, will stand on the same ground.
            taunt.SetTarget(hero);
            query.AddProcess(taunt);
        }

        return query.Query();
    }

    protected override bool IsSpellDone() => base.IsSpellDone() && !IsDecoyAlive;

    protected override void OnInit()
    {
        DeployFreely(MovementElement.Land);
        m_TauntPassive.Instantiate(GetTunableHandle());
    }

    protected override bool OnBegin() => SnapToDropZone(GetUnitID()) && base.OnBegin();

    protected override void OnStartLeaderSpell(bool animationFinished)
    {
        m_Target = Summon(m_SummonUnitID, Transform.Position);
        m_Target?.GetHealth().SetMaxHealth(t_DecoyHealth);
        if (m_Target?.GetPassive<AuraPassive2>() is not { } aura)
            return;

        aura.t_AuraRange = t_DecoyRadius;
        (aura.m_AuraPassive.Instance as TauntedPassive2)?.SetTarget(m_Target);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        m_Timer += Time.Step;
        if (m_Timer >= m_DecoyDuration && IsDecoyAlive)
            ApplyHit(Leader, m_Target!, new AttackInfo(FATAL_DAMAGE));
    }

    protected override void OnEnd()
    {
        m_Timer = 0;
        if (IsSummonMissing())
            StartLeaderSpell(animationFinished: true);
    }
}
