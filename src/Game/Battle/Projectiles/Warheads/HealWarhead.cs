namespace Ironvale.Game;

/// <summary>One link of a healing chain: it sends a beam to the nearest wounded friend, carrying the next link.</summary>
public sealed class HealWarhead : Warhead
{
    /// <summary>The projectile fired at this link's target.</summary>
    public Template? m_FX_HealBeam;

    /// <summary>The asset of the next link; empty repeats this one.</summary>
    public HealWarhead? m_HealWarhead;

    /// <summary>One flag for each <see cref="SoldierClass"/>.</summary>
    public bool[] m_FilterSoldierClass = [];

    private Unit? m_CurrentUnit;
    private Unit? m_CurrentTarget;
    private UnitProcess? m_HealAction;

    /// <summary>Shared by all links of a chain.</summary>
    private List<Unit> m_IgnoreUnits = [];

    /// <summary>Links still allowed after this one.</summary>
    private int m_ChainNumber;

    private float m_Radius = 10;
    private float m_TotalHealAmount;
    private float m_HealMultiplier;

    /// <summary>Starts a chain; the healer's chain heal owns all its links.</summary>
    public void SetupChain(float healAmount, float healMultiplier, int remainingChains, float radius, Unit currentUnit, Unit healerUnit) =>
        NextLink(healAmount, healMultiplier, remainingChains, radius, currentUnit, healerUnit.GetAction<ChainHealAction>(), [currentUnit]);

    public void NextLink(
        float healAmount, float healMultiplier, int remainingChains, float radius, Unit currentUnit, UnitProcess? healAction, List<Unit> ignoreUnits)
    {
        m_TotalHealAmount = healAmount;
        m_HealMultiplier = healMultiplier;
        m_ChainNumber = remainingChains;
        m_Radius = radius;
        m_CurrentUnit = currentUnit;
        m_HealAction = healAction;
        m_IgnoreUnits = ignoreUnits;
    }

    protected override bool OnBegin()
    {
        m_CurrentTarget = FindNearestWounded();
        if (m_CurrentTarget == null || !m_CurrentUnit.Exists())
            return true;
        float amount = m_TotalHealAmount * m_HealMultiplier;
        var heal = new AttackInfo(amount, heal: true);
        Projectile? beam = Projectile.Spawn(m_FX_HealBeam, m_CurrentUnit.Transform, m_CurrentUnit, m_CurrentTarget, heal);
        if (beam == null || m_ChainNumber < 1 || m_HealAction == null)
            return true;
        HealWarhead next = World.Copy(m_HealWarhead.Exists() ? m_HealWarhead : this);
        next.Initialize(m_HealAction);
        m_IgnoreUnits.Add(m_CurrentTarget);
        next.NextLink(amount, m_HealMultiplier, m_ChainNumber - 1, m_Radius, m_CurrentTarget, m_HealAction, m_IgnoreUnits);
        beam.AddWarhead(next);
        return true;
    }

    private Unit? FindNearestWounded()
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(GetTeam());
        query.SetRange(m_Radius, Position);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.AddSoldierClasses(m_FilterSoldierClass);
        return query.Query()
            .Where(unit => !unit.GetHealth().IsHealthFull() && !unit.IsInVehicle() && !m_IgnoreUnits.Contains(unit))
            .MinBy(unit => Util.SqrDistance(unit.GetCenter(), Position));
    }
}
