namespace Ironvale.Game;

/// <summary>
/// A visible shot that applies its attack on arrival. The base class flies straight, homes on its target and hits one unit.
/// </summary>
public class Projectile : Behaviour
{
    private const float MISS_SECONDS = 0.3f;

    /// <summary>Shows where the shot begins, and points where it goes.</summary>
    public Template? m_SpawnEffectPrefab;

    public Template?[] m_HitEffectsPrefabs = [];

    /// <summary>Indexed by <see cref="HitWeight"/>; an entry replaces all of <see cref="m_HitEffectsPrefabs"/>.</summary>
    public Template?[] m_HitWeightPrefabs = [];

    /// <summary>Indexed by <see cref="DefenseType"/>; an entry replaces all others.</summary>
    public Template?[] m_HitDefenseTypePrefabs = [];

    public Template? m_TrailPrefab;

    /// <summary>What is seen flying.</summary>
    public Transform? m_Look;

    /// <summary>How high what is seen rises above the straight way of the shot, as a share of the distance.</summary>
    public float m_Rise;

    /// <summary>Seconds the trail has to fade after the hit.</summary>
    public float m_DelayTrailDestruction = 0.5f;

    /// <summary>Metres per second; 0 hits on the first frame.</summary>
    public float m_Speed = 10;

    /// <summary>Largest sideways and upward scatter of the aim point on a unit.</summary>
    public float m_SprayMaxOffset;

    /// <summary>Added to the attack of shots at a unit, not of shots at the ground.</summary>
    public AttackProperties m_AttackProperties;

    private Action? m_OnHit;
    private Func<Unit?>? m_FindNextTarget;
    private AttackInfo m_Attack;
    private Team m_TargetTeam;
    private Transform? m_SpawnLocator;
    private Vector3 m_LastKnownTargetPos;
    private Vector3 m_SprayOffset;
    private FXInstance? m_Trail;

    /// <summary>From the shot to its look and its trail, which lead from where the gun is drawn to where the target is drawn.</summary>
    private Vector3 m_LookShift;
    private Vector3? m_Muzzle;

    /// <summary>From the place on a building's plot where the shot hits to the one on its walls where it is seen to.</summary>
    private Vector3 m_WallShift;
    private Vector3 m_Way;
    private float m_Distance;
    private bool m_Hit;
    private Warhead? m_Warhead;
    private Unit? m_Giver;
    private Unit? m_Target;

    public override int Order => -70;

    /// <summary>Where the warhead goes off.</summary>
    protected virtual Vector3 ImpactPosition => Transform.Position;

    protected Transform? SpawnLocator => m_SpawnLocator.Exists() ? m_SpawnLocator : null;

    public static Projectile? Spawn(Template? prefab, Transform locator, Unit? giver, Unit? target, AttackInfo attack) =>
        SpawnUnitTarget(prefab, locator.Position, locator.Rotation, giver, target, attack, locator);

    public static Projectile? Spawn(Template? prefab, Transform locator, Unit? giver, Vector3 targetPos, Team targetTeam, AttackInfo attack) =>
        SpawnGroundTarget(prefab, giver, targetTeam, attack, locator, locator.Position, locator.Rotation, targetPos);

    /// <returns>Null without a template or a valid target.</returns>
    public static Projectile? SpawnUnitTarget(
        Template? prefab, Vector3 position, Quaternion rotation, Unit? giver, Unit? target, AttackInfo attack, Transform? spawnLocator)
    {
        if (!target.Exists() || !BraskUtil.IsValidTargetFor(giver, target))
            return null;
        if (Create(prefab, giver, position, rotation) is not { } projectile)
            return null;
        projectile.m_Target = target;
        projectile.m_SprayOffset = projectile.RollSprayOffset(target);
        attack.AddAttackProperty(projectile.m_AttackProperties);
        projectile.Launch(target.GetTeam(), attack, spawnLocator);
        return projectile;
    }

    /// <returns>Null without a template.</returns>
    public static Projectile? SpawnGroundTarget(
        Template? prefab, Unit? giver, Team targetTeam, AttackInfo attack, Transform? spawnLocator, Vector3 position, Quaternion rotation,
        Vector3 targetPos)
    {
        if (Create(prefab, giver, position, rotation) is not { } projectile)
            return null;
        projectile.m_LastKnownTargetPos = targetPos;
        projectile.Launch(targetTeam, attack, spawnLocator);
        return projectile;
    }

    /// <summary>The callback runs once, after the hit, also when the shot missed.</summary>
    public void SetOnHit(Action? onHit) => m_OnHit = onHit;

    /// <summary>Where the shot turns if others fell its target during the flight.</summary>
    public void SetNextTarget(Func<Unit?> find) => m_FindNextTarget = find;

    public void AddWarhead(Warhead? warhead) => m_Warhead = warhead;

    public AttackInfo GetAttack() => m_Attack;

    /// <summary>Negative is damage.</summary>
    public void SetDeltaHP(float deltaHP) => m_Attack.deltaHP = deltaHP;

    /// <summary>The team whose units it hits.</summary>
    public Team GetTeam() => m_TargetTeam;

    public bool HasHit() => m_Hit;

    /// <summary>The share of its way that is still ahead, from 1 at the muzzle to 0 at the side of the target that it strikes.</summary>
    public float GetWayLeft()
    {
        float radius = Util.Vector3To2(m_SprayOffset).Length(), whole = m_Distance - radius;
        return whole > Util.EPSILON ? Maths.Clamp01((Util.DistanceXZ(Transform.Position, m_LastKnownTargetPos) - radius) / whole) : 0;
    }

    /// <summary>The level direction from the muzzle to the target.</summary>
    public Vector3 GetWay() => m_Way;

    public Unit? GetGiver() => m_Giver.Exists() ? m_Giver : null;

    public Unit? GetTarget() => m_Target.Exists() ? m_Target : null;

    public bool IsTargetValid() => m_Target.Exists() && BraskUtil.IsValidTargetFor(m_Giver, m_Target);

    public void InvalidateTarget() => m_Target = null;

    /// <summary>The current aim point; after the target is lost, the ground where it last stood.</summary>
    public virtual Vector3 GetTargetPosition()
    {
        if (!IsTargetValid())
        {
            InvalidateTarget();
            return m_LastKnownTargetPos;
        }

        m_LastKnownTargetPos = m_Target!.GetRootPosition();
        return m_LastKnownTargetPos + Vector3.UnitY * (m_Target.GetExtents().Y / 2) + m_SprayOffset;
    }

    public void SpawnHitEffects(Hit hit, Vector3 position)
    {
        position = HitEffects.GetPlace(this, hit.taker, position);
        if ((DefenseEffectFor(hit.taker) ?? HitWeights.Choose(m_HitWeightPrefabs, hit.giver, -hit.info.deltaHP)) is { } special)
        {
            HitEffects.Show(special, position, Transform.Rotation, hit.taker);
            return;
        }

        foreach (Template? effect in m_HitEffectsPrefabs)
            HitEffects.Show(effect, position, Transform.Rotation, hit.taker);
    }

    /// <summary>Plans the flight. The shooter and the aim point are known by now.</summary>
    protected virtual void OnLaunch()
    {
    }

    protected sealed override void EachFrame()
    {
        if (m_Hit || Time.Step < Util.EPSILON)
            return;
        if (m_FindNextTarget != null && !IsTargetValid())
            TurnTo(m_FindNextTarget());
        if (m_Speed < Util.EPSILON)
            Hit();
        else
            OnUpdate();
        ShowMuzzle();
        MoveLook();
    }

    protected virtual void OnUpdate()
    {
        Vector3 aim = GetTargetPosition(), direction = aim - Transform.Position;
        float step = Time.Step * m_Speed;
        if (Util.Normalize(ref direction) < step)
        {
            Transform.Position = aim;
            Hit();
            return;
        }

        Move(direction * m_Speed);
    }

    protected virtual void OnHit()
    {
        Hit hit = ApplyHit(GetTarget(), m_Attack);
        if (hit.GetResult(HitResult.Miss))
        {
            LaunchDummyProjectile();
            return;
        }

        SpawnHitEffects(hit, Transform.Position);
        Detonate();
    }

    protected void Hit()
    {
        OnHit();
        m_Hit = true;
        m_OnHit?.Invoke();
    }

    /// <summary>Applies an attack to a unit in the name of the shooter.</summary>
    protected internal Hit ApplyHit(Unit? taker, AttackInfo attack)
    {
        var hit = new Hit(GetGiver(), taker, attack);
        HitManager.ApplyHit(hit);
        return hit;
    }

    /// <summary>Moves by one frame of a velocity and faces along it.</summary>
    protected void Move(Vector3 velocity)
    {
        Transform.Position += velocity * Time.Step;
        Transform.Rotation = Maths.Look(velocity, Vector3.UnitY);
    }

    /// <summary>The usual end of a shot: activates the warhead and removes the projectile.</summary>
    protected void Detonate()
    {
        DetonateWarhead();
        Remove();
    }

    protected void Remove()
    {
        EndTrail();
        World.Destroy(Object);
    }

    protected void DetonateWarhead()
    {
        if (m_Warhead.Exists())
            m_Warhead.Activate(ImpactPosition, Transform.Rotation);
    }

    protected void EndTrail()
    {
        m_Trail?.Release(m_DelayTrailDestruction);
        m_Trail = null;
    }

    protected void LaunchDummyProjectile()
    {
        // The trail belongs to the effect pool, so it is handed over instead of being cloned and destroyed.
        m_Trail?.GetTransform().SetParent(null);
        DummyProjectile dummy = World.Copy(Object, Transform.Position, Transform.Rotation).Add<DummyProjectile>();
        dummy.SetupDummy(MISS_SECONDS, m_Trail);
        m_Trail = null;
        World.Destroy(Object);
    }

    private static Projectile? Create(Template? prefab, Unit? giver, Vector3 position, Quaternion rotation)
    {
        if (!prefab.Exists() || prefab.Get<Projectile>() is not { } original)
            return null;
        Projectile projectile = World.Copy(original, position, rotation);
        projectile.m_Giver = giver;
        return projectile;
    }

    private void TurnTo(Unit? next)
    {
        m_Target = next;
        if (!IsTargetValid())
            return;
        m_SprayOffset = RollSprayOffset(next!);
        FindWall();
        OnLaunch();
    }

    private void Launch(Team targetTeam, AttackInfo attack, Transform? spawnLocator)
    {
        m_TargetTeam = targetTeam;
        m_Attack = attack;
        m_SpawnLocator = spawnLocator;
        m_LookShift = FigureLook.GetShift(spawnLocator);
        FindWall();
        m_Muzzle = Transform.Position + m_LookShift;
        m_Look?.Position = m_Muzzle.Value;
        m_Trail = FXManager.Spawn(m_TrailPrefab, m_Muzzle.Value, Transform.Rotation, Transform, autoLifetime: false, this);
        float scale = FigureCrowd.GetEffectScale();
        m_Look?.LocalScale *= scale;
        m_Trail?.GetTransform().LocalScale *= scale;
        OnLaunch();
    }

    private void FindWall()
    {
        m_Way = (m_Target.Exists() ? m_Target.GetPosition() : m_LastKnownTargetPos) - Transform.Position;
        m_Distance = Util.NormalizeXZ(ref m_Way);
        Vector3 aim = GetTargetPosition();
        m_WallShift = m_Target is BuildingUnit && this is not IAOEProjectile ? HitEffects.GetPlace(this, m_Target, aim) - aim : Vector3.Zero;
    }

    /// <summary>Waits for the first step of the shot, which tells its direction. Then the gun jumps up.</summary>
    private void ShowMuzzle()
    {
        if (m_Muzzle is not { } place)
            return;
        m_Muzzle = null;
        FXInstance? muzzle = FXManager.Spawn(m_SpawnEffectPrefab, place, Transform.Rotation, parent: null, autoLifetime: true, m_Giver);
        if (SpawnLocator is { } gun)
            FXManager.Follow(muzzle, gun);
    }

    private void MoveLook()
    {
        if (m_Trail == null && m_Look == null)
            return;
        Vector3 end = m_Target.Exists() && m_Target is not BuildingUnit ? m_Target.GetCenterShift() : m_WallShift;
        float left = GetWayLeft();
        Vector3 place = Transform.Position + Vector3.Lerp(end, m_LookShift, left) + Vector3.UnitY * (m_Rise * m_Distance * 4 * left * (1 - left));
        Quaternion facing = m_Rise > 0 ? Maths.Look(Transform.Forward + Vector3.UnitY * (m_Rise * 4 * (2 * left - 1)), Vector3.UnitY) : Transform.Rotation;
        Place(m_Look, place, facing);
        Place(m_Trail?.GetTransform(), place, facing);
    }

    private static void Place(Transform? part, Vector3 place, Quaternion facing)
    {
        part?.Position = place;
        part?.Rotation = facing;
    }

    /// <summary>A random point on the near side of the target's hit cylinder, relative to its centre.</summary>
    private Vector3 RollSprayOffset(Unit target)
    {
        Vector3 direction = GetTargetPosition() - m_SprayOffset - Transform.Position;
        Util.NormalizeXZ(ref direction);
        Vector2 extents = target.GetExtents();
        float reach = MathF.Min(m_SprayMaxOffset, extents.X);
        float sideways = Rng.Shared.Float(-reach, reach), upward = Rng.Shared.Float(0, MathF.Min(m_SprayMaxOffset, extents.Y));
        float depth = MathF.Sqrt(MathF.Max(extents.X * extents.X - sideways * sideways, 0));
        return Vector3.Cross(Vector3.UnitY, direction) * sideways + Vector3.UnitY * upward - direction * depth;
    }

    private Template? DefenseEffectFor(Unit? taker)
    {
        if (!taker.Exists())
            return null;
        int index = (int)(taker.GetHealth().HasArmor() ? DefenseType.HeavyArmor : DefenseType.Normal);
        return index < m_HitDefenseTypePrefabs.Length && m_HitDefenseTypePrefabs[index].Exists() ? m_HitDefenseTypePrefabs[index] : null;
    }
}
