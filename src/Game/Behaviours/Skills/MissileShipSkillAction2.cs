namespace Ironvale.Game;

/// <summary>Fires a volley at the nearest building on land, one missile per animation event.</summary>
public sealed class MissileShipSkillAction2 : SkillAction2
{
    [Authored] private float m_TotalDamage = 1;
    [Authored] private Template? m_ProjectilePrefab;
    [Authored] private string[] m_ProjectileLocators = [];

    private Unit? m_MissileTarget;

    public void TuneMissileCooldown(float seconds) => m_Cooldown = seconds;

    public void TuneTotalDamage(float damage) => m_TotalDamage = damage;

    public override bool CanDoAction(Unit? target) => base.CanDoAction(target) && FindMissileTarget() != null;

    /// <summary>Despite its name, the nearest valid enemy building on land or on the shore; a wall only when there is nothing else.</summary>
    public Unit? GetRandomTarget(List<BuildingUnit?> buildings) => buildings
        .Where(building => IsLivingEnemy(building) && BraskUtil.IsValidTarget(building)
            && BraskUtil.CanPathToElement(MovementElement.Land, building.GetCurrentElement()))
        .MinBy(building => (BraskUtil.IsWall(building!), BraskUtil.DistanceBetweenUnits(m_Unit, building!)));

    protected override void OnBegin()
    {
        m_MissileTarget = null;
        base.OnBegin();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (!IsLivingEnemy(m_MissileTarget))
            m_MissileTarget = FindMissileTarget();
        if (m_MissileTarget == null)
            return;

        // Each missile costs its share of the cooldown, because an order or a stun may keep back the others.
        float cooldown = Math.Max(m_Timer, 0) + m_Cooldown / totalEvents;
        base.OnAnimatorEvent(eventCount, totalEvents);
        m_Timer = cooldown;
        Transform tube = FindJoint(m_ProjectileLocators[eventCount % m_ProjectileLocators.Length]);
        Projectile.Spawn(m_ProjectilePrefab, tube, m_Unit, m_MissileTarget, new AttackInfo(m_TotalDamage / totalEvents))
            ?.SetNextTarget(FindMissileTarget);
    }

    private Unit? FindMissileTarget() => GetRandomTarget(UnitManager.Get()!.GetAllBuildings());
}
