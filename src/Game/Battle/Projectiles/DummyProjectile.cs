/*
 * Carries on a missed shot on a copy of its object. SetupDummy must run before the first frame: it
 * takes speed and effects from the copied Projectile and then removes that script, and EachFrame
 * flies the object until its time is up.
 */
namespace Ironvale.Game;

/// <summary>The harmless copy of a dodged shot: it flies on for a moment and then hits the ground.</summary>
public sealed class DummyProjectile : Behaviour
{
    private Vector3 m_Velocity;
    private float m_Lifetime;
    private Template? m_HitFX;
    private FXInstance? m_Trail;
    private float m_DelayTrailDestruction;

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
        Vector3 way = Transform.Forward;
        Util.NormalizeXZ(ref way);
        // Sinks to height zero just as the time ends: from 1.5 in 0.3 s it falls at 5 per second.
        // The lifetime must therefore be above zero.
        m_Velocity = way * projectile.m_Speed - Vector3.UnitY * (Transform.Position.Y / lifetime);
        m_DelayTrailDestruction = projectile.m_DelayTrailDestruction;
        m_Trail = trail;
        trail?.GetTransform().SetParent(Transform);
        // Comes last because the lines above read from it.
        World.DestroyNow(projectile);
    }

    protected override void EachFrame()
    {
        Transform.Position += m_Velocity * Time.Step;
        m_Lifetime -= Time.Step;
        if (m_Lifetime > 0)
            return;
        FXManager.Spawn(m_HitFX, Transform, child: false, autoLifetime: true);
        // Let go before the object it hangs on is destroyed.
        m_Trail?.Release(m_DelayTrailDestruction);
        World.Destroy(Object);
    }
}
