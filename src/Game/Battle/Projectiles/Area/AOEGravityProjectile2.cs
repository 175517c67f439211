/*
 * Flies a lob by adding two velocities: one of fixed size that turns from up to down, and a climb
 * rate that gravity wears down. OnLaunch plans the flight time and the first climb rate from the
 * flat distance. OnUpdate steers towards the current aim point until the falling shot is low
 * enough to hit, and OnHit then damages the units in range.
 */
namespace Ironvale.Game;

/// <summary>A lob whose velocity turns from straight up to straight down; units beside its main target may take less damage.</summary>
public sealed class AOEGravityProjectile2 : Projectile
{
    /// <summary>The mean of a sine half wave, 2/π: the average share of the speed that is flat.</summary>
    private const float MEAN_FLAT_SHARE = 0.637f;

    /// <summary>Below this height the velocity does not turn.</summary>
    private const float TURN_HEIGHT = 3;

    private const float HIT_HEIGHT = 0.25f;

    public float m_Gravity = 10;
    public float m_AOERadius = 5;
    public Template? m_AOEIndicatorPrefab;

    /// <summary>Factor on the damage.</summary>
    public float m_DamageReduction = 1;

    public bool m_FullDamageToMainTarget;
    public Template? m_GroundFXPrefab;
    public Template? m_WaterFXPrefab;

    private FXInstance? m_AOEIndicator;
    private bool m_OverrideHitPosition;
    private Vector3 m_HitPosition;
    private float m_HitAOE = 5;
    private float m_Up;
    private float m_TimeToTarget;
    private float m_Timer;

    /// <summary>
    /// Moves and resizes only the damage area; flight, indicator and impact effect stay with the
    /// aim point.
    /// </summary>
    public void OverrideHitPosition(Vector3 position, float radius)
    {
        m_HitPosition = position;
        m_OverrideHitPosition = true;
        m_HitAOE = radius;
    }

    protected override void OnLaunch()
    {
        Vector3 aim = GetTargetPosition();
        m_AOEIndicator = AOEProjectileHitBox.SpawnOnGround(m_AOEIndicatorPrefab, aim, autoLifetime: false, this);
        m_TimeToTarget = Util.DistanceXZ(Transform.Position, aim) / (m_Speed * MEAN_FLAT_SHARE);
        // Gravity turns this climb rate into its opposite over the flight plus the time to cross
        // the turn height twice. At speed 10, gravity 10 and distance 12.74 the flight takes 2 s,
        // so it starts at 10 * (0.6 + 2) / 2 = 13 and is -13 after 2.6 s.
        m_Up = m_Gravity * (2 * TURN_HEIGHT / m_Speed + m_TimeToTarget) / 2;
    }

    protected override void OnUpdate()
    {
        // The turn waits for this height, so the shot first leaves straight up.
        if (Transform.Position.Y > TURN_HEIGHT)
            m_Timer += Time.Step;
        Vector3 direction = GetTargetPosition() - Transform.Position;
        Util.NormalizeXZ(ref direction);
        // Without a flat distance there is no time to divide by; 1 means fully turned, straight
        // down.
        float progress = m_TimeToTarget < Util.EPSILON ? 1 : m_Timer / m_TimeToTarget;
        Vector2 velocity = Util.Rotate2D(new Vector2(0, m_Speed), Maths.Lerp(0, -MathF.PI, progress));
        m_Up -= m_Gravity * Time.Step;
        if (m_Timer > m_TimeToTarget)
            m_Up -= Time.Step;
        float climb = velocity.Y + m_Up;
        Move(Vector3.UnitY * climb + direction * velocity.X);

        // A low muzzle launches the shot below that height.
        if (climb < 0 && Transform.Position.Y < HIT_HEIGHT)
            Hit();
    }

    protected override void OnHit()
    {
        Vector3 center = GetTargetPosition();
        foreach (Unit unit in FindUnits(center))
        {
            AttackInfo attack = GetAttack();
            // With -50 and a factor of 0.4, neighbours lose 20 and an exempt main target 50. Once
            // that target is gone, GetTarget returns null and nobody is exempt.
            if (!m_FullDamageToMainTarget || unit != GetTarget())
                attack.deltaHP *= m_DamageReduction;
            SpawnHitEffects(ApplyHit(unit, attack), unit.GetCenter());
        }

        Detonate();
        AOEProjectileHitBox.SpawnOnGround(Shore.IsPointOnWater(center) ? m_WaterFXPrefab : m_GroundFXPrefab, center, autoLifetime: true, this);
        m_AOEIndicator?.Stop(kill: true);
    }

    private Unit[] FindUnits(Vector3 center)
    {
        UnitQuery query = UnitManager.GetQuery();
        query.SetTeam(GetTeam());
        query.SetRange(m_OverrideHitPosition ? m_HitAOE : m_AOERadius, m_OverrideHitPosition ? m_HitPosition : center);
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        query.SetTargetType(TargetType.Surface);
        query.ValidTarget();
        return [.. query.Query()];
    }
}
