namespace Ironvale.Game;

/// <summary>An air strike: a plane flies over the cast point and releases projectiles at one enemy or over an area.</summary>
public sealed class ProjectileSpell : BaseSpell, ISpellTargeting
{
    private static readonly NameHash s_AttackTop = "AttackTop";
    private static readonly NameHash s_AttackBottom = "AttackBottom";

    /// <summary>0 strikes a single target.</summary>
    public float t_AreaAtkRadius = 5;

    public TunableActionReference m_ActionOnHit = new();

    /// <summary>Also restricts the targets to units that can take it.</summary>
    public TunablePassiveReference m_PassiveOnHit = new();

    /// <summary>Carried by the first projectile of each strike.</summary>
    public TunableWarheadReference m_Warhead = new();

    public TargetType m_TargetType = TargetType.Surface;
    public Template? m_ProjectilePrefab;
    public ProjectileLaunch[] m_Launches = [];

    /// <summary>Seconds added to the time of every launch.</summary>
    public float m_LaunchTime = 0.5f;

    private readonly List<Unit> m_Targets = new(10);
    private AttackInfo m_Attack;
    private Transform? m_PlaneTransform;
    private Animator? m_Plane;
    private float m_Timer;
    private bool m_FirstFrameDone;
    private bool m_WarheadLaunched;

    private bool IsSingleTarget => t_AreaAtkRadius < Util.EPSILON;

    /// <summary>The launches together deal the whole amount.</summary>
    public void TuneAreaAtkDmg(float damage) => m_Attack.deltaHP = -damage / m_Launches.Length;

    public void TuneAreaAttackType(AttackProperties property) => m_Attack.AddAttackProperty(property);

    public override Vector2 GetExtents() => new(MathF.Max(t_AreaAtkRadius, 1));

    public override bool OnCooldown() => !m_Plane.Exists() || base.OnCooldown();

    public override bool IsWastedAt(Vector3 position) =>
        IsSingleTarget ? base.IsWastedAt(position) : IsWastedShot(position, t_AreaAtkRadius);

    public List<Unit> GetTargets(Vector3 position)
    {
        if (m_Warhead.Instance is ISpellTargeting warhead)
            return warhead.GetTargets(position);
        UnitQuery query = UnitManager.GetQuery();
        query.SetEnemy(GetTeam());
        query.ValidTarget();
        query.SetCollisionType(UnitQuery.CollisionType.Root);
        if (m_PassiveOnHit.Instance is { } passive)
            query.AddProcess(passive);
        if (IsSingleTarget)
        {
            // Results accumulate, so the one that will be struck comes first.
            query.SetRange(PICK_RANGE, position);
            query.PickTarget(position);
        }

        query.SetRange(t_AreaAtkRadius, position);
        return query.Query();
    }

    protected override void OnInit()
    {
        m_Attack.onHitAction2 = m_ActionOnHit.Instantiate(GetTunableHandle());
        m_Attack.onHitPassive2 = m_PassiveOnHit.Instantiate(GetTunableHandle());
        m_Warhead.Instantiate(GetTunableHandle())?.Initialize(this);
        if (SpellManager.Get()?.GetPlanePrefab() is not { } prefab)
            return;
        m_PlaneTransform = World.Copy(prefab).Transform;
        m_Plane = m_PlaneTransform.Object.GetBelow<Animator>();
        foreach (ProjectileLaunch launch in m_Launches)
            launch.Initialize(m_Plane?.Transform ?? m_PlaneTransform, m_LaunchTime);
    }

    protected override bool OnBegin()
    {
        m_Timer = 0;
        m_FirstFrameDone = false;
        m_WarheadLaunched = false;
        m_Targets.Clear();
        if (IsSingleTarget)
            m_Targets.AddRange(GetTargets(Transform.Position));
        if (!m_Plane.Exists() || (IsSingleTarget ? m_Targets.Count == 0 : IsWasted()))
            return false;
        SendPlane();
        return true;
    }

    /// <summary>The first frame is skipped: the plane takes its starting pose in it.</summary>
    protected override void OnUpdate()
    {
        if (!m_FirstFrameDone)
        {
            m_FirstFrameDone = true;
            return;
        }

        float before = m_Timer;
        m_Timer += Time.Step;
        foreach (ProjectileLaunch launch in m_Launches)
        {
            // Each release time belongs to exactly one frame, also when it falls on a frame boundary.
            if ((before < launch.LaunchTime || before == 0) && launch.LaunchTime <= m_Timer && m_Timer > 0)
                Launch(launch);
        }
    }

    protected override bool IsSpellDone()
    {
        foreach (ProjectileLaunch launch in m_Launches)
        {
            if (launch.LaunchTime > m_Timer)
                return false;
        }

        return m_Timer > 0;
    }

    /// <summary>The plane enters from the corner opposite the cast point, as if the base were in the middle of the view.</summary>
    private void SendPlane()
    {
        Vector3 point = Transform.Position, middle = Vector3.Zero;
        BuildingUnit[] buildings = [.. BuildingUnit.GetAllOnScreen()];
        foreach (BuildingUnit building in buildings)
            middle += building.GetPosition() / buildings.Length;
        Vector2 nearest = UsualView.FindCorner(middle, point);
        m_Plane!.Set(nearest.Y > 0 ? s_AttackTop : s_AttackBottom);
        m_PlaneTransform!.Position = point;
        m_PlaneTransform.Rotation = Maths.Look(point - UsualView.GetCorner(middle, Vector2.One - nearest), Vector3.UnitY);
    }

    private void Launch(ProjectileLaunch launch)
    {
        Vector3 offset = Vector3.Transform(launch.TargetOffset, m_PlaneTransform!.Rotation);
        Vector3 landing = Transform.Position + offset * (t_AreaAtkRadius / 2);
        Projectile? projectile = IsSingleTarget
            ? Projectile.Spawn(m_ProjectilePrefab, launch.Locator, null, m_Targets[0], m_Attack)
            : Projectile.Spawn(m_ProjectilePrefab, launch.Locator, null, landing, BraskUtil.GetEnemyTeam(GetTeam()), m_Attack);
        if (projectile == null)
            return;
        if (!m_WarheadLaunched && m_Warhead.Instance?.CopyForShot() is { } warhead)
        {
            warhead.Initialize(this);
            projectile.AddWarhead(warhead);
            m_WarheadLaunched = true;
        }

        if (projectile is IAOEProjectile area)
            Aim(area.HitBox, isOffCenter: !Util.IsVectorZero(offset));
    }

    /// <summary>Every projectile hits the whole circle around the cast point, wherever it lands.</summary>
    private void Aim(AOEProjectileHitBox hitBox, bool isOffCenter)
    {
        hitBox.SetTargetType(m_TargetType);
        hitBox.SetRadius(t_AreaAtkRadius);
        hitBox.OverrideHitPosition(Transform.Position);
        if (isOffCenter)
            hitBox.OverrideFXRadius(t_AreaAtkRadius / 2);
        else
            hitBox.OverrideFXPosition(Transform.Position);
    }

    /// <summary>One release of a strike.</summary>
    public sealed class ProjectileLaunch
    {
        /// <summary>The part of the plane it leaves from; empty for the plane itself.</summary>
        public string m_LocatorName = "";

        /// <summary>Direction of the landing point from the cast point, in the plane's frame.</summary>
        public Vector2 m_TargetOffset;

        /// <summary>Seconds after the strike starts.</summary>
        public float m_TimeOffset;

        public Vector3 TargetOffset { get; private set; }

        public Transform Locator { get; private set; } = null!;

        public float LaunchTime => m_TimeOffset;

        public void Initialize(Transform plane, float launchTime)
        {
            Locator = Util.FindInTransformChildren(plane, m_LocatorName) ?? plane;
            m_TimeOffset += launchTime;
            Util.Normalize2(ref m_TargetOffset);
            TargetOffset = Util.Vector2To3(m_TargetOffset, 0);
        }
    }
}
