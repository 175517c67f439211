/*
 * Each attack event takes one share of the damage, spawns one projectile at the target or at its
 * present position, then writes this weapon's target type and radius into the projectile's hit
 * box.
 */
namespace Ironvale.Game;

/// <summary>Fires a projectile that damages everything near the spot where it lands.</summary>
public sealed class AOEAttackAction2 : AttackAction2
{
    [Authored] private float m_AOERadius = 5;

    /// <summary>Aims at the spot where the target is now instead of following the target.</summary>
    [Authored] private bool m_TargetGround;

    /// <summary>
    /// Initialisation overwrites damage and range with the card's values, so a tuned value for
    /// either is lost if it is set earlier.
    /// </summary>
    public void TuneDPS(float dps) => m_DPS = dps;

    public void TuneAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    public void TuneAtkRng(float range) => m_Range = range;

    public void TuneExplosionBlastRadius(float radius) => m_AOERadius = radius;

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        // Only the first event looks for a replacement; a later event without a living enemy fires
        // nothing.
        if (eventCount == 0)
            ReplaceFelledTarget();
        if (GetLivingTarget() is not { } target || m_ProjectilePrefab == null)
            return;

        AttackInfo attack = CreateAttack(CalculateDamage(totalEvents));
        Transform locator = GetProjectileSpawnLocation(eventCount);
        Projectile? shot = m_TargetGround
            ? Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, target.GetPosition(), target.GetTeam(), attack)
            : Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, target, attack);
        AddWarhead(shot);
        if (shot is not IAOEProjectile area)
            return;
        area.HitBox.SetTargetType(m_TargetType);
        area.HitBox.SetRadius(m_AOERadius);
    }
}
