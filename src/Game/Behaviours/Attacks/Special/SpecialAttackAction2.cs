namespace Ironvale.Game;

/// <summary>A second weapon with a damage bonus and limited ammunition, which is refilled whenever the attack is allowed again.</summary>
public class SpecialAttackAction2 : BaseAttackAction2
{
    [Authored] private float m_DamageBonus = 2;

    /// <summary>Attacks per refill; below 0 there is no limit.</summary>
    [Authored] private int m_Ammo = 1;

    private int m_CurrentAmmo;

    public override Priority ActionPriority => Priority.Higher;

    /// <summary>A sleep is saved for a target that would have done something meanwhile.</summary>
    public override bool CanDoAction(Unit? target) =>
        base.CanDoAction(target)
            && !(m_ActionOnHit.Instance is SleepAction2 && target!.GetData() is BuildingData { m_Role: BuildingRole.Resource or BuildingRole.Wall });

    public void TuneSecondaryDPS(float dps) => m_DPS = dps;

    public void TuneSecondaryAtkRange(float range) => m_Range = range;

    public void TuneSecondaryAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    public void TuneSecondaryCooldown(float seconds) => m_Cooldown = seconds;

    public bool HasAmmo() => m_CurrentAmmo != 0;

    public float PercentAmmoRemaining() => m_Ammo == 0 ? 0 : (float)m_CurrentAmmo / m_Ammo;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_CurrentAmmo = m_Ammo;
    }

    protected override void OnAllowed()
    {
        m_CurrentAmmo = m_Ammo;
        ResetCooldown();
    }

    /// <summary>An attack that is broken off in its wind-up, or whose target falls meanwhile, spends nothing.</summary>
    protected override void OnAttack(int eventCount, int totalEvents)
    {
        if (eventCount == 0 && m_CurrentAmmo > 0 && GetLivingTarget() != null)
            m_CurrentAmmo--;
        base.OnAttack(eventCount, totalEvents);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        if (m_Ammo > 0 && m_CurrentAmmo < 1)
            SetAllowed(false);
    }

    protected override float CalculateDamage(int totalEvents) => m_DamageBonus * base.CalculateDamage(totalEvents);
}
