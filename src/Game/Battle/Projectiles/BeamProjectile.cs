namespace Ironvale.Game;

/// <summary>A shot that does not fly: it shows a beam to its aim point and hits after a delay.</summary>
public class BeamProjectile : Projectile
{
    public float m_HitDelayDuration = 0.5f;
    public Template? m_BeamFXPrefab;

    /// <summary>The beam effect loops and is stopped by the hit; otherwise it must end by itself.</summary>
    public bool m_LoopingBeam;

    private FXInstance? m_BeamInstance;
    private float m_HitTimer;

    /// <summary>The projectile itself stays at the muzzle.</summary>
    protected override Vector3 ImpactPosition => GetTargetPosition();

    /// <summary>Returns where the beam ends on the screen.</summary>
    internal Vector3 GetDrawnAim() => GetTarget() is { } target && target.Exists() ? target.GetStruckPlace(Transform.Position) : GetTargetPosition();

    protected override void OnLaunch()
    {
        m_HitTimer = m_HitDelayDuration;
        m_BeamInstance = SpawnLocator is { } muzzle
            ? FXManager.Spawn(m_BeamFXPrefab, muzzle, child: true, !m_LoopingBeam, this)
            : FXManager.Spawn(
                m_BeamFXPrefab, Transform.Position, Maths.Look(GetDrawnAim() - Transform.Position, Vector3.UnitY), null, !m_LoopingBeam, this);
    }

    protected override void OnUpdate()
    {
        m_HitTimer -= Time.Step;
        if (m_HitTimer < 0)
            Hit();
        else
            m_Speed = Vector3.Distance(Transform.Position, GetTargetPosition()) / MathF.Max(m_HitTimer, Util.EPSILON);
    }

    protected override void OnHit()
    {
        Vector3 aim = GetTargetPosition();
        SpawnHitEffects(ApplyHit(GetTarget(), GetAttack()), aim);
        DetonateWarhead();
        EndTrail();
        StopLoopingBeam();
    }

    /// <summary>The beam effect reads its end from this object, so the object stays until the effect has faded.</summary>
    protected override void AfterFrame()
    {
        if (HasHit() && !IsBeamShown())
            World.Destroy(Object);
    }

    protected void StopLoopingBeam()
    {
        if (m_LoopingBeam && IsBeamShown())
            m_BeamInstance!.Stop(kill: false);
    }

    private bool IsBeamShown() => m_BeamInstance != null && m_BeamInstance.IsValid() && m_BeamInstance.IsActive();
}
