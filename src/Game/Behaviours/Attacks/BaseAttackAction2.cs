namespace Ironvale.Game;

/// <summary>A weapon that attacks once per cooldown; each event of its animation delivers an equal share of the damage.</summary>
public class BaseAttackAction2 : AnimatorCooldownAction2, ITokenAttack, ITargetTypeRequest
{
    [Authored] protected float m_DPS = 10;
    [Authored] protected AttackProperties m_AttackProperties;
    [Authored] protected HitImpact m_ImpactType;
    [Authored] protected TargetType m_TargetType = TargetType.Surface;

    /// <summary>Measured between the edges of the hit boxes.</summary>
    [Authored] protected float m_Range = 5;
    [Authored] protected float m_MinRange = -1;

    /// <summary>Without one the damage lands at once.</summary>
    [Authored] protected Template? m_ProjectilePrefab;
    [Authored] protected TunableActionReference m_ActionOnHit = new();
    [Authored] protected TunablePassiveReference m_PassiveOnHit = new();

    /// <summary>The joints that projectiles start from, in firing order.</summary>
    [Authored, Joint] protected string[] m_ProjectileLocators = [];

    /// <summary>Weapons with a shorter range strike; the others shoot.</summary>
    private const float ARMS_LENGTH = 2;

    /// <summary>Metres from whoever strikes to where long weapons are drawn, at walls and buildings that reach up to their feet.</summary>
    private const float REACH = 2.5f;

    private readonly List<Transform> m_Locators = new(6);

    /// <summary>Shows where each blow meets its target; indexed by <see cref="HitWeight"/>. Shots have hits of their own.</summary>
    [Authored] private Template?[] m_ContactFX = [];

    /// <summary>Shows the way that a weapon has swung.</summary>
    [Authored] private Template? m_SwingFX;

    /// <summary>Full width of the firing arc in degrees, around the forward axis of <c>m_ArcTestLocator</c>.</summary>
    [Authored] private float m_Arc = -1;
    [Authored, Joint] private string m_ArcTestLocator = "";
    [Authored] private TunableWarheadReference m_Warhead = new();
    [Authored] private bool m_OneAttackPerLocator;

    /// <summary>Degrees per second at which the unit turns to its target while attacking.</summary>
    [Authored] private float m_RotationSpeed = -1;

    /// <summary>How many units may fire this kind of projectile at a time; below 1 there is no limit.</summary>
    [Authored] private int m_TokenCount = -1;

    private Transform m_ArcTestTransform = null!;

    public override Priority ActionPriority => Priority.Medium;

    public override Priority SwitchPriority => Priority.VeryLow;

    public override float EngageDistance => IsAllowed ? m_Range : 0;

    public override float MinEngageDistance => m_MinRange;

    public override bool AllowTargeting => IsAnimationDone;

    private bool IsBlow => m_Range < ARMS_LENGTH;

    /// <summary>What points at the target: the head of a turret, or else the whole unit.</summary>
    protected Transform Facing => m_ArcTestTransform;

    public override Vector3 GetExtents() => new(m_Range);

    public override bool IsActionDone() => IsAnimationDone && !OnCooldown();

    public override bool CanSwitchAction() => IsAnimationDone;

    public override bool CanDoAction(Unit? target) =>
        base.CanDoAction(target) && AttackTokenManager.IsTokenAvailable(this) && IsLivingEnemy(target)
        && TargetingSO.CanTargetType(m_TargetType, target) && IsInRange(target) && FiringArc.Contains(m_ArcTestTransform, m_Arc, target);

    public virtual int GetTokenCount() => m_TokenCount;

    public virtual Template? GetProjectilePrefab() => m_ProjectilePrefab;

    public virtual bool RequestTargetType(out TargetType targetType)
    {
        targetType = m_TargetType;
        return IsAllowed && !OnCooldown();
    }

    public Transform GetProjectileSpawnLocation(int index) => m_Locators[index % m_Locators.Count];

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ActionOnHit.Instantiate(GetTunableHandle());
        m_PassiveOnHit.Instantiate(GetTunableHandle());
        m_Warhead.Instantiate(GetTunableHandle());
        m_ArcTestTransform = FindJoint(m_ArcTestLocator);
        foreach (string name in m_ProjectileLocators)
        {
            if (m_Unit.FindJoint(name) is { } locator)
                m_Locators.Add(locator);
        }

        if (m_Locators.Count == 0)
            m_Locators.Add(m_Unit.GetRootTransform());
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        AttackTokenManager.ClaimToken(this);
        if (IsBlow && GetLivingTarget() is { } target)
            m_Unit.ShowBackswing(target);
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        TurnToTarget(m_RotationSpeed);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        base.OnAnimatorEvent(eventCount, totalEvents);
        if (m_OneAttackPerLocator)
            totalEvents = Math.Min(m_Locators.Count, totalEvents);
        if (eventCount >= totalEvents)
            return;
        if (GetLivingTarget() is { } target)
            m_Unit.ShowStrike(target, IsBlow);
        OnAttack(eventCount, totalEvents);
    }

    protected override void OnAnimatorEnd()
    {
        base.OnAnimatorEnd();
        AttackTokenManager.ReturnToken(this);
    }

    protected override void OnEnd() => AttackTokenManager.ReturnToken(this);

    /// <summary>A blow is held back when its target has changed sides since it began.</summary>
    protected override Unit? GetLivingTarget() => IsLivingEnemy(m_Target) ? m_Target : null;

    /// <summary>The damage of one event.</summary>
    protected virtual float CalculateDamage(int totalEvents) => m_Cooldown * m_DPS / totalEvents;

    protected virtual void OnAttack(int eventCount, int totalEvents)
    {
        if (GetLivingTarget() is not { } target)
            return;
        float damage = CalculateDamage(totalEvents);
        AttackInfo attack = CreateAttack(damage);
        if (m_ProjectilePrefab != null)
        {
            AddWarhead(Projectile.Spawn(m_ProjectilePrefab, GetProjectileSpawnLocation(eventCount), m_Unit, target, attack));
            return;
        }

        if (BraskUtil.IsHuman(m_Unit))
            HitEffects.ShowSwing(m_SwingFX, m_Unit, target);
        ShowContact(HitWeights.Choose(m_ContactFX, m_Unit, damage), target);
        HitManager.ApplyHit(new Hit(m_Unit, target, attack));
    }

    /// <summary>For slow weapons: others often fell the target before the first shot is out, and a wasted one takes long to reload.</summary>
    protected void ReplaceFelledTarget()
    {
        if (GetLivingTarget() != null || m_Unit.GetTargeting() is not { } targeting)
            return;
        targeting.TurnToNext();
        if (targeting.GetTarget() is { } next && IsInRange(next))
            m_Target = next;
    }

    protected AttackInfo CreateAttack(float damage)
    {
        var attack = new AttackInfo(damage, heal: false)
        {
            impactType = m_ImpactType,
            onHitAction2 = m_ActionOnHit.Instance,
            onHitPassive2 = m_PassiveOnHit.Instance,
        };
        attack.AddAttackProperty(m_AttackProperties);
        return attack;
    }

    /// <summary>Gives the projectile a copy of the attack's warhead, when there is one.</summary>
    protected void AddWarhead(Projectile? projectile)
    {
        if (projectile == null || m_Warhead.Instance is not { } tuned)
            return;
        Warhead warhead = World.Copy(tuned);
        warhead.OnInstantiate(m_Warhead.SharedReference!, GetTunableHandle());
        warhead.Initialize(this);
        projectile.AddWarhead(warhead);
    }

    /// <summary>Replaces the asset's damage and range by those of the unit's card.</summary>
    protected void UseCardValues()
    {
        m_DPS = m_Unit.GetData().m_DPS;
        m_Range = m_Unit.GetTunableHandle().AtkRng;
    }

    /// <summary>Shows the hit at the side of the drawn target that the drawn attacker strikes, at the height of the weapon.</summary>
    private void ShowContact(Template? effect, Unit target)
    {
        Vector3 hand = m_Unit.GetDrawnCenter() + m_Unit.GetSlide(), middle = target.GetDrawnCenter() with { Y = hand.Y };
        Vector3 side = Maths.MoveTowards(middle, hand, target.GetHitBoxRadius() * target.GetDrawScale());
        if (target is BuildingUnit && Vector3.Distance(hand, side) < REACH)
            side = Maths.MoveTowards(hand, middle, REACH);
        Vector3 way = middle - hand;
        HitEffects.Show(effect, side, way.LengthSquared() > Util.EPSILON ? Maths.Look(way, Vector3.UnitY) : m_Transform.Rotation, target);
    }

    private bool IsInRange(Unit target) => BraskUtil.UnitsInRange(m_Unit, target, m_Range)
        && !(m_MinRange > Util.EPSILON && BraskUtil.UnitInRange(target.GetPosition(), m_Unit, m_MinRange - target.GetHitBoxRadius()));
}
