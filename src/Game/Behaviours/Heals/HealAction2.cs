namespace Ironvale.Game;

/// <summary>Restores the health or the armour of a friend that the unit faces.</summary>
public class HealAction2 : AnimatorCooldownAction2
{
    /// <summary>Full width in degrees.</summary>
    public const float ARC = 10;

    /// <summary>Armour per second; used only when <see cref="t_HealHPS"/> is 0.</summary>
    public float t_HealArmorHPS;
    public float t_HealHPS;

    protected AttackInfo m_AdjustedHeal;

    /// <summary>Heals only members of its own squad.</summary>
    [Authored] private bool m_FocusSingleTarget;

    /// <summary>Without one the heal lands at once.</summary>
    [Authored] private Template? m_ProjectilePrefab;
    [Authored, Joint] private string m_ProjectileLocatorName = "";

    private float m_Range = 5;
    private Transform m_ProjectileLocator = null!;

    public override Priority ActionPriority => Priority.Medium;

    public override float EngageDistance => m_Range;

    public void TuneHealCooldown(float seconds) => m_Cooldown = seconds;

    public void TuneFocusSingleTarget(string value) =>
        m_FocusSingleTarget = string.Equals(value, bool.TrueString, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether this heal would help a unit, wherever it stands.</summary>
    public bool CanTreat(Unit patient) =>
        (t_HealHPS <= 0 || BraskUtil.CanHeal(patient)) && (t_HealArmorHPS <= 0 || BraskUtil.CanHealArmor(patient))
        && BraskUtil.IsAlly(m_Unit, patient) && (!m_FocusSingleTarget || patient.GetSquad() == m_Unit.GetSquad());

    public override bool CanDoAction(Unit? target) =>
        base.CanDoAction(target) && target.Exists() && CanTreat(target)
        && BraskUtil.UnitsInRange(m_Unit, target, m_Range) && FiringArc.Contains(m_Transform, ARC, target);

    public override bool IsActionDone() => GetLivingTarget() == null || IsAnimationDone;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Range = m_Unit.GetTunableHandle().AtkRng;
        m_ProjectileLocator = m_Unit.FindJoint(m_ProjectileLocatorName) ?? m_Unit.GetRootTransform();
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        base.OnAnimatorEvent(eventCount, totalEvents);
        if (GetLivingTarget() is not { } patient)
            return;
        Heal(patient, totalEvents);
        (m_Unit.GetTargeting() as HealTargetingSO)?.GetPriorities().ClearAllTargetPriorities(PriorityTarget.Weight.None);
    }

    /// <summary>Delivers the share of one event.</summary>
    /// <returns>The projectile that carries it, if any.</returns>
    protected Projectile? Heal(Unit patient, int totalEvents)
    {
        (float rate, AttackProperties kind) = t_HealHPS > 0 ? (t_HealHPS, AttackProperties.HealHP) : (t_HealArmorHPS, AttackProperties.HealArmor);
        if (rate > 0)
            m_AdjustedHeal = new AttackInfo(rate * m_Cooldown / totalEvents, heal: true) { m_AttackProperties = kind };
        if (m_ProjectilePrefab != null)
            return Projectile.Spawn(m_ProjectilePrefab, m_ProjectileLocator, m_Unit, patient, m_AdjustedHeal);
        HitManager.ApplyHit(new Hit(m_Unit, patient, m_AdjustedHeal));
        return null;
    }
}
