/*
 * Keeps the area settings of one projectile and carries out its area hit. The projectile calls
 * Initialize while it launches, which happens inside the spawn call, so whoever spawned it can
 * still change the area afterwards. OnHit then collects the units, applies the attack to each,
 * removes the indicator and shows the impact effect.
 */
namespace Ironvale.Game;

/// <summary>The area that a projectile hits, with its ground indicator and impact effect.</summary>
public sealed class AOEProjectileHitBox
{
    private FXInstance? m_AOEIndicator;
    private Vector3 m_HitPosition;
    private float m_HitRadius = 5;
    private TargetType m_TargetType = TargetType.Surface;
    private bool m_OverrideHitPosition;
    private Vector3 m_FXPosition;
    /// <summary>
    /// Values up to zero mean that the effects use the hit radius.
    /// </summary>
    private float m_FXRadius = -1;
    private bool m_OverrideFXPosition;
    private bool m_IgnoreBuildings;

    /// <summary>
    /// Overwrites the radius, so SetRadius has to come later to count.
    /// </summary>
    public void Initialize(Projectile projectile, Vector3 targetPos, float radius, Template? indicatorPrefab)
    {
        m_HitRadius = radius;
        m_AOEIndicator = SpawnOnGround(indicatorPrefab, targetPos, autoLifetime: false, projectile);
    }

    public void SetTargetType(TargetType targetType) => m_TargetType = targetType;

    public void SetIgnoreBuildings(bool ignore) => m_IgnoreBuildings = ignore;

    /// <summary>Changes the hit only together with <see cref="OverrideHitPosition"/>; alone it sizes the effects.</summary>
    public void SetRadius(float radius) => m_HitRadius = radius;

    public void OverrideHitPosition(Vector3 position)
    {
        m_HitPosition = position;
        m_OverrideHitPosition = true;
    }

    public void OverrideFXPosition(Vector3 position)
    {
        m_FXPosition = position;
        m_OverrideFXPosition = true;
    }

    public void OverrideFXRadius(float radius) => m_FXRadius = radius;

    /// <summary>
    /// With a hit radius of 5, the initial -1 gives 5 and an override of 2 gives 2.
    /// </summary>
    public float GetFXRadius() => m_FXRadius > Util.EPSILON ? m_FXRadius : m_HitRadius;

    /// <summary>
    /// The position is meaningful only when this returns true.
    /// </summary>
    public bool GetFXOverridePosition(out Vector3 position)
    {
        position = m_FXPosition;
        return m_OverrideFXPosition;
    }

    public void OnHit(Projectile projectile, float radius, Template? waterFX, Template? groundFX)
    {
        // Without an override the centre is read at the moment of the hit, so the area has
        // followed a moving target.
        Vector3 center = m_OverrideHitPosition ? m_HitPosition : projectile.GetTargetPosition();
        // Fetched once for all units, because the loop may strip an action from it for those that
        // follow.
        AttackInfo attack = projectile.GetAttack();
        foreach (Unit unit in FindUnits(projectile.GetTeam(), center, m_OverrideHitPosition ? m_HitRadius : radius))
        {
            projectile.SpawnHitEffects(projectile.ApplyHit(unit, attack), unit.GetCenter());
            // Units come nearest first, so of three at 1, 2 and 4 metres only the one at 1 is hit
            // with this action; the other two still take the rest of the attack.
            if (attack.m_SingleTargetActionOnHit)
                attack.onHitAction2 = null;
        }

        m_AOEIndicator?.Stop(kill: true);
        // Dropped so that a further hit does not stop the same effect again.
        m_AOEIndicator = null;
        SpawnOnGround(Shore.IsPointOnWater(center) ? waterFX : groundFX, projectile.Transform.Position, autoLifetime: true, projectile);
    }

    /// <summary>Spawns an effect on the ground or water below a point.</summary>
    internal static FXInstance? SpawnOnGround(Template? prefab, Vector3 point, bool autoLifetime, Projectile owner) =>
        FXManager.Spawn(prefab, point with { Y = HeightManager.GetHeight(point) }, Quaternion.Identity, null, autoLifetime, owner);

    /// <summary>Nearest first. A copy, because a hit may run the shared query again.</summary>
    private Unit[] FindUnits(Team team, Vector3 center, float radius)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(team);
        query.SetRange(radius, center);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetTargetType(m_TargetType);
        if (m_IgnoreBuildings)
            query.SetSoldiers();
        query.ValidTarget();
        return [.. query.SortedQuery(center)];
    }
}
