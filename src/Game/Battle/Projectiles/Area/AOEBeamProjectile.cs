/*
 * Waits out the delay of the base beam, then has the hit box strike the units around the aim
 * point.
 */
namespace Ironvale.Game;

/// <summary>A beam that hits every unit around its aim point.</summary>
public sealed class AOEBeamProjectile : BeamProjectile, IAOEProjectile
{
    public float m_AOERadius = 5;
    public Template? m_GroundFXPrefab;
    public Template? m_WaterFXPrefab;

    public AOEProjectileHitBox HitBox { get; } = new();

    protected override void OnLaunch()
    {
        base.OnLaunch();
        HitBox.Initialize(this, GetTargetPosition(), m_AOERadius, null);
    }

    /// <summary>
    /// Leaves out the base hit, which would also strike the target singly.
    /// </summary>
    protected override void OnHit()
    {
        HitBox.OnHit(this, m_AOERadius, m_WaterFXPrefab, m_GroundFXPrefab);
        StopLoopingBeam();
        Detonate();
    }
}
