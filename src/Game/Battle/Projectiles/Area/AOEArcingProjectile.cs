namespace Ironvale.Game;

/// <summary>An arcing shot that hits every unit around its aim point.</summary>
public class AOEArcingProjectile : ArcingProjectile, IAOEProjectile
{
    public float m_AOERadius = 5;

    /// <summary>Marks the aim point on the ground during the flight.</summary>
    public Template? m_AOEIndicatorPrefab;

    public Template? m_GroundFXPrefab;
    public Template? m_WaterFXPrefab;

    /// <summary>Applies to shots at the ground only.</summary>
    public bool m_IgnoreBuildings;

    public AOEProjectileHitBox HitBox { get; } = new();

    protected override void OnLaunch()
    {
        base.OnLaunch();
        HitBox.Initialize(this, GetTargetPosition(), m_AOERadius, m_AOEIndicatorPrefab);
        HitBox.SetIgnoreBuildings(m_IgnoreBuildings && GetTarget() == null);
    }

    protected override void OnHit()
    {
        HitBox.OnHit(this, m_AOERadius, m_WaterFXPrefab, m_GroundFXPrefab);
        Detonate();
    }
}
