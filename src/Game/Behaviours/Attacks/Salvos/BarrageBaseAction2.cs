/*
 * Scatters a salvo around its target in the pattern of the launch joints, while the hit stays
 * centred on the target. OnInitialize turns the joints into m_AOEOffsets once; OnAttack then runs
 * for each event and aims with SpreadDirection. Event 0 has to come first, as it replaces a fallen
 * target and stores the m_TravelTime that later shells take over. Subclasses decide through
 * CalculateDamage what a salvo is worth.
 */
namespace Ironvale.Game;

/// <summary>Artillery that lobs one shell per event. The first shell carries the damage of the whole salvo; the others are for show.</summary>
public abstract class BarrageBaseAction2 : BaseAttackAction2
{
    private const float MIN_SPREAD = 0.25f;
    private const float MAX_SPREAD = 0.75f;

    /// <summary>Every shell after the first; without one they look like the first.</summary>
    [Authored] private Template? m_DummyProjectilePrefab;
    [Authored] private float m_BarrageRadius = 3;

    /// <summary>The layout of the tubes, seen from behind, laid on the ground.</summary>
    private Vector3[] m_AOEOffsets = [];
    private float m_TravelTime = 1;

    public void TuneAreaBlastRadius(float radius) => m_BarrageRadius = radius;

    /// <summary>The damage of one salvo.</summary>
    protected abstract float CalculateDamage();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        int tubes = m_ProjectileLocators.Length;
        Vector3 middle = Vector3.Zero;
        for (int i = 0; i < tubes; i++)
            middle += GetProjectileSpawnLocation(i).Position / tubes;

        m_AOEOffsets = new Vector3[Math.Max(tubes, 1)];
        for (int i = 0; i < tubes; i++)
        {
            Vector3 tube = GetProjectileSpawnLocation(i).Position - middle;
            // Right becomes x and up becomes z, so a tube 0.3 to the right of the middle and 0.4
            // above it gives (0.6, 0, 0.8) once normalized. A tube in the middle has no direction
            // and stays zero.
            Vector3 offset = new(Vector3.Dot(tube, m_Transform.Right), 0, Vector3.Dot(tube, m_Transform.Up));
            m_AOEOffsets[i] = offset.Length() < Util.EPSILON ? Vector3.Zero : Vector3.Normalize(offset);
        }
    }

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        bool isFirst = eventCount == 0;
        if (isFirst)
            ReplaceFelledTarget();
        if (m_ProjectilePrefab == null || GetLivingTarget() is not { } target)
            return;

        // A radius of 3 gives 0.75 to 2.25, so shells are aimed inside the blast area.
        float spread = Rng.Shared.Float(MIN_SPREAD, MAX_SPREAD) * m_BarrageRadius;
        Vector3 center = target.GetRootPosition(), aim = center + SpreadDirection(eventCount, totalEvents) * spread;
        Template prefab = isFirst ? m_ProjectilePrefab : m_DummyProjectilePrefab ?? m_ProjectilePrefab;
        AttackInfo attack = CreateAttack(isFirst ? CalculateDamage() : 0);

        // Even a hit without damage would wake sleepers.
        Team enemy = isFirst ? BraskUtil.GetEnemyTeam(m_Unit.GetTeam()) : Team.None;
        if (Projectile.Spawn(prefab, GetProjectileSpawnLocation(eventCount), m_Unit, aim, enemy, attack) is not AOEArcingProjectile shell)
            return;

        if (isFirst)
        {
            // The shell flies to its scattered point, yet its hit and effect are placed at the
            // target's root.
            CenterOn(shell.HitBox, center);
            m_TravelTime = shell.GetTravelTime();
        }
        else
        {
            shell.m_MaxTravelTime = m_TravelTime;
            shell.CalculateArc();
        }
    }

    private Vector3 SpreadDirection(int shell, int shells)
    {
        if (m_AOEOffsets.Length > 1)
            return Vector3.Transform(m_AOEOffsets[shell % m_AOEOffsets.Length], m_Unit.GetRotation());
        // Drawn before the test, so the first shell uses up a number too; moving it would shift
        // later draws from Rng.Shared.
        float jitter = Rng.Shared.Float(0, 1);
        if (shell == 0)
            return Vector3.Zero;
        // A shell after the first means at least two in the salvo, so the divisor is not 0.
        return Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(360f / (shells - 1) * (shell - jitter) * shell, Vector3.UnitY));
    }

    private void CenterOn(AOEProjectileHitBox area, Vector3 center)
    {
        area.SetTargetType(m_TargetType);
        area.SetRadius(m_BarrageRadius);
        area.OverrideHitPosition(center);
        area.OverrideFXPosition(center);
    }
}
