namespace Ironvale.Game;

/// <summary>An attack that deals its full damage to every enemy inside a shape in front of the weapon.</summary>
public abstract class ShapeAttackAction : AttackAction2
{
    /// <summary>A list of its own, because a hit may run the shared query again.</summary>
    private readonly List<Unit> m_Victims = [];

    /// <summary>Plays on every unit that is hit without a projectile.</summary>
    [Authored] private Template? m_HitFXPrefab;

    protected abstract void LimitToShape(UnitQuery query, Transform locator);

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        Transform locator = GetProjectileSpawnLocation(eventCount);
        UnitQuery query = QueryEnemies();
        query.SetTargetType(m_TargetType);
        LimitToShape(query, locator);
        m_Victims.Clear();
        query.Query(m_Victims);

        AttackInfo attack = CreateAttack(CalculateDamage(totalEvents));
        foreach (Unit victim in m_Victims)
        {
            if (m_ProjectilePrefab == null)
                HitDirectly(victim, attack, locator);
            else
                Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, victim, attack);
        }
    }

    private void HitDirectly(Unit victim, AttackInfo attack, Transform locator)
    {
        HitManager.ApplyHit(new Hit(m_Unit, victim, attack));
        Vector3 toWeapon = locator.Position - victim.GetCenter();
        Util.Normalize(ref toWeapon);
        Vector3 surface = victim.GetCenter() + toWeapon * victim.GetHitBoxRadius();
        FXManager.Spawn(m_HitFXPrefab, surface, Maths.Look(toWeapon, Vector3.UnitY), parent: null, autoLifetime: true);
    }
}
