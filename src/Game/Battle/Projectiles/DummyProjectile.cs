namespace Ironvale.Game;

/// <summary>The harmless copy of a dodged shot: it flies on for a moment and then shows a hit effect.</summary>
public sealed class DummyProjectile : Behaviour
{
    private float m_Speed;
    private float m_Lifetime;
    private Template? m_HitFX;
    private float m_DistanceGained;
    private FXInstance? m_Trail;
    private float m_DelayTrailDestruction;
    private Unit? m_Dodger;

    /// <summary>Takes over from the <see cref="Projectile"/> on the same object.</summary>
    public void SetupDummy(float lifetime, FXInstance? trail = null)
    {
        if (Get<Projectile>() is not { } projectile)
        {
            Log.Error($"There is no Projectile script attached to this prefab {Name}Dummy has not been initialized.");
            World.DestroyNow(this);
            return;
        }

        m_Lifetime = lifetime;
        m_HitFX = projectile.m_HitEffectsPrefabs.FirstOrDefault();
        m_Speed = projectile.m_Speed;
        m_DelayTrailDestruction = projectile.m_DelayTrailDestruction;
        m_Dodger = projectile.GetTarget();
        m_Trail = trail;
        trail?.GetTransform().SetParent(Transform);
        World.DestroyNow(projectile);
    }

    protected override void EachFrame()
    {
        m_DistanceGained = m_Speed * Time.Step;
        Transform.Position += Transform.Forward * m_DistanceGained;
        m_Lifetime -= Time.Step;
        if (m_Lifetime > 0)
            return;
        FXManager.Spawn(m_HitFX, Transform, child: false, autoLifetime: true, m_Dodger);
        m_Trail?.Release(m_DelayTrailDestruction);
        World.Destroy(Object);
    }
}
