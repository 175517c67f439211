namespace Ironvale.Game;

/// <summary>One projectile at the unit that a spell has picked.</summary>
public sealed class SpellAttackAction2 : UnitShotAction2
{
    [Authored, Joint] private string m_AttackLocator = "";

    protected override void Shoot(Unit target) =>
        Projectile.Spawn(m_ProjectilePrefab, FindJoint(m_AttackLocator), m_Unit, target, m_Attack)?.SetNextTarget(TakeNearest);
}
