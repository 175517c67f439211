/*
 * Counts m_CooldownTimer down in Update and lets OnUpdate fire whenever CanShoot agrees, so one
 * run of the passive can hold many shots. Shoot reloads the timer and moves on to the next joint.
 */
namespace Ironvale.Game;

/// <summary>A side weapon without animation or arc that fires at the unit's target once per cooldown.</summary>
public sealed class ShootPassive2 : Passive2
{
    [Authored] private float m_DPS = 10;
    [Authored] private float m_Range = 5;
    [Authored] private float m_Cooldown = 1;
    [Authored] private Template? m_ProjectilePrefab;
    [Authored, Joint] private string[] m_ProjectileLocators = [];
    [Authored] private AttackProperties m_AttackProperties;

    private float m_CooldownTimer;
    private int m_ProjectileLocatorIndex;

    public override Priority ActionPriority => Priority.PartitionAttack;

    public void TuneDPS(float dps) => m_DPS = dps;

    public void TuneAtkRng(float range) => m_Range = range;

    public void TuneAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    /// <summary>Every start is recorded for the replay, so it starts only when there is something to shoot.</summary>
    public override bool CanBeginPassive() => CanShoot();

    public bool CanShoot() =>
        m_CooldownTimer <= 0 && m_Unit.GetTarget() is { } target && IsLivingEnemy(target) && BraskUtil.UnitsInRange(m_Unit, target, m_Range);

    public Transform GetProjectileSpawnLocation(int index) => PartMuzzle.Find(this, m_ProjectileLocators, index);

    /// <summary>
    /// Tests nothing itself; callers ask CanShoot first, as OnUpdate does.
    /// </summary>
    public void Shoot()
    {
        // Adding keeps the overshoot: with a cooldown of 1, a timer that ended at -0.02 goes to
        // 0.98, so the step length does not slow the rate.
        m_CooldownTimer += m_Cooldown;
        var attack = new AttackInfo(m_Cooldown * m_DPS) { m_AttackProperties = m_AttackProperties };
        Projectile.Spawn(m_ProjectilePrefab, GetProjectileSpawnLocation(m_ProjectileLocatorIndex++), m_Unit, m_Unit.GetTarget(), attack);
    }

    public override void Update()
    {
        // Attack speed shortens the wait but not the damage of a shot, so a speed of 2 roughly
        // doubles the damage per second. Overshoot that no shot has used is dropped here.
        m_CooldownTimer = m_CooldownTimer > 0 ? m_CooldownTimer - m_Unit.GetSpeedScale().GetAttackSpeed() * Time.Step : 0;
    }

    protected override void OnUpdate()
    {
        if (CanShoot())
            Shoot();
    }
}
