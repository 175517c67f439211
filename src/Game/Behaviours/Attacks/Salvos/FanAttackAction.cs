namespace Ironvale.Game;

/// <summary>An attack that fires one projectile at each enemy that stands near its target and in front of the unit.</summary>
public abstract class FanAttackAction : AttackAction2
{
    private const float FRONT_ARC = 180;

    /// <summary>Around the target.</summary>
    [Authored] protected float m_Radius = 10;

    private readonly List<Unit> m_Victims = [];

    /// <summary>Those nearest to <paramref name="center"/> come first, and other walls last; it may be dead.</summary>
    protected void FireAround(Unit center, int maxTargets, int eventCount, float damage)
    {
        UnitQuery query = QueryEnemies();
        query.SetTargetType(m_TargetType);
        query.SetRange(m_Radius, center.GetPosition());
        query.SetCone(FRONT_ARC, Facing);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        m_Victims.Clear();
        m_Victims.AddRange(query.SortedQuery(center.GetPosition()).OrderBy(victim => victim != center && BraskUtil.IsWall(victim)));

        AttackInfo attack = CreateAttack(damage);
        for (int i = 0; i < Math.Min(m_Victims.Count, maxTargets); i++)
        {
            Projectile? shot = Projectile.Spawn(m_ProjectilePrefab, GetProjectileSpawnLocation(eventCount), m_Unit, m_Victims[i], attack);
            (shot as IAOEProjectile)?.HitBox.SetTargetType(m_TargetType);
            AddWarhead(shot);
        }
    }
}
