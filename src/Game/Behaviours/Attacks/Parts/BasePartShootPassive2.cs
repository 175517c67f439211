/*
 * Carries an attack from the unit's target to its projectiles. CanBeginPassive gates the start;
 * OnBegin fixes the target, claims an attack token and starts the animation, whose events reach
 * OnAnimatorEvent and fire through OnAttack. The first event starts the cooldown, and the token
 * goes back when the animation or the passive ends. Subclasses set the protected numbers and may
 * extend OnAttack.
 */
namespace Ironvale.Game;

/// <summary>A weapon that fires beside the unit's action, such as a turret on a moving hull.</summary>
public abstract class BasePartShootPassive2 : AnimatorPassive2, ITokenAttack, ITargetTypeRequest
{
    [Authored] protected float m_DPS = 10;
    [Authored] protected float m_Range = 5;

    /// <summary>Above 0 the shots go to the ground where the target stands, and hit an area.</summary>
    [Authored] protected float m_AOERadius;
    [Authored] protected AttackProperties m_AttackProperties;

    private readonly Cooldown m_Timer = new(initialSeconds: 0);

    [Authored] private TargetType m_TargetType = TargetType.Surface;

    /// <summary>Full width of the firing arc in degrees, around the forward axis of <c>m_ArcTestLocator</c>.</summary>
    [Authored] private float m_Arc = -1;
    [Authored, Joint] private string m_ArcTestLocator = "";
    [Authored] private float m_Cooldown = 1;
    [Authored] private bool m_UseSharedCooldown;
    [Authored] private Template? m_ProjectilePrefab;
    [Authored] private TunableActionReference m_ActionOnHit = new();

    /// <summary>In an area only the first unit hit receives the action.</summary>
    [Authored] private bool m_SingleTargetActionOnHit;
    [Authored, Joint] private string[] m_ProjectileLocators = [];
    [Authored] private int m_TokenCount = -1;
    [Authored] private bool m_AllowedWhileMoving = true;

    /// <summary>
    /// Taken in OnBegin and kept for the whole attack, even if the unit turns to another.
    /// </summary>
    private Unit? m_Target;
    /// <summary>
    /// The last known place of m_Target, so that area shots still have somewhere to land once it is
    /// gone.
    /// </summary>
    private Vector3 m_TargetPosition;
    private Transform m_ArcTestTransform = null!;

    public override Priority ActionPriority => Priority.PartitionAttack;

    public override float EngageDistance => m_Range;

    public virtual int GetTokenCount() => m_TokenCount;

    public virtual Template? GetProjectilePrefab() => m_ProjectilePrefab;

    /// <summary>
    /// Leaves the cooldown out, so a target can be requested while the weapon reloads. The out
    /// value is set even when the answer is false.
    /// </summary>
    public virtual bool RequestTargetType(out TargetType targetType)
    {
        targetType = m_TargetType;
        return IsAllowed && CanBeginTargetingChecks();
    }

    public bool CanBeginTargetingChecks() => (m_AllowedWhileMoving || !m_Unit.IsMoving()) && AttackTokenManager.IsTokenAvailable(this);

    public bool CanBeginBasicChecks() => !OnCooldown() && CanBeginTargetingChecks();

    public override bool CanBeginPassive() =>
        CanBeginBasicChecks() && m_Unit.GetTarget() is { } target && IsLivingEnemy(target) && TargetingSO.CanTargetType(m_TargetType, target)
        && BraskUtil.UnitsInRange(m_Unit, target, m_Range) && FiringArc.Contains(m_ArcTestTransform, m_Arc, target);

    public bool OnCooldown() => GetCooldown() > 0;

    public float GetCooldown() => m_Timer.Remaining;

    public void StartCooldown() => m_Timer.Start(m_Cooldown);

    public void ResetCooldown() => m_Timer.Reset();

    public Transform GetProjectileSpawnLocation(int index) => PartMuzzle.Find(this, m_ProjectileLocators, index);

    /// <summary>
    /// Runs the cooldown apart from OnUpdate, since it has to go down between attacks too:
    /// CanBeginBasicChecks refuses a start until it is over.
    /// </summary>
    public override void Update() => m_Timer.Update();

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ActionOnHit.Instantiate(GetTunableHandle());
        m_ArcTestTransform = FindJoint(m_ArcTestLocator);
        m_Timer.Initialize(m_Unit, m_UseSharedCooldown);
    }

    protected override void OnBegin()
    {
        // Aim first: without an animation the base fires at once.
        m_Target = m_Unit.GetTarget();
        FollowTarget();
        m_Timer.BeginAnimation();
        AttackTokenManager.ClaimToken(this);
        base.OnBegin();
    }

    protected override void OnUpdate()
    {
        FollowTarget();
        m_Timer.AdvanceAnimation();
    }

    /// <summary>
    /// Covers an attack that ends before its animation does, which would otherwise keep the token.
    /// </summary>
    protected override void OnEnd()
    {
        base.OnEnd();
        AttackTokenManager.ReturnToken(this);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        // Starting it here means that an attack broken off before its first shot costs no
        // cooldown.
        if (eventCount == 0)
            StartCooldown();
        OnAttack(eventCount, totalEvents);
    }

    /// <summary>An animation that outlasts the cooldown lengthens it, so that the damage per second stays right.</summary>
    protected override void OnAnimatorEnd()
    {
        AttackTokenManager.ReturnToken(this);
        // A cooldown of 1 with an animation timer of 1.5 becomes just over 1.5, so at m_DPS 10 the
        // next attack deals about 15 instead of 10. If the cooldown is still running, the
        // animation has held nothing up and the value stays.
        if (!OnCooldown() && m_Timer.AnimationTimer > m_Cooldown)
            m_Cooldown = m_Timer.AnimationTimer + Util.EPSILON;
    }

    protected virtual void OnAttack(int eventCount, int totalEvents)
    {
        bool hitsArea = m_AOERadius > Util.EPSILON;
        if (!hitsArea && (!m_Target.Exists() || m_Target.GetHealth().IsDead()))
            return;

        // One attack is worth a whole cooldown of damage, split over its events: 2 seconds at 10
        // per second make 20, or 5 for each of four shots.
        var attack = new AttackInfo(m_Cooldown * m_DPS / totalEvents)
        {
            m_AttackProperties = m_AttackProperties,
            onHitAction2 = m_ActionOnHit.Instance,
            m_SingleTargetActionOnHit = m_SingleTargetActionOnHit,
        };
        Transform locator = GetProjectileSpawnLocation(eventCount);
        Team enemy = BraskUtil.GetEnemyTeam(m_Unit.GetTeam());
        Projectile? shot = hitsArea
            ? Projectile.SpawnGroundTarget(m_ProjectilePrefab, m_Unit, enemy, attack, null, locator.Position, locator.Rotation, m_TargetPosition)
            : Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, m_Target, attack);
        // A null shot does not match the pattern either, so a spawn without result ends here too.
        if (shot is not IAOEProjectile area)
            return;
        area.HitBox.SetTargetType(m_TargetType);
        area.HitBox.SetRadius(m_AOERadius);
    }

    private void FollowTarget()
    {
        if (m_Target.Exists())
            m_TargetPosition = m_Target.GetRootPosition();
    }
}
