namespace Ironvale.Game;

/// <summary>One shot for each animation event. They land on a ring, and each hits the whole circle with its share of the damage.</summary>
public sealed class CoveringFireSpellAction2 : SpellShotAction2
{
    [Authored, Joint] private string m_AttackLocator = "";
    private Vector3 m_TargetPosition;
    private float m_Radius = 5;

    protected override Vector3? Aim => m_TargetPosition;

    public void SetTarget(Vector3 position, float radius)
    {
        m_TargetPosition = position;
        m_Radius = radius;
    }

    protected override void Fire(int eventCount, int totalEvents)
    {
        Vector3 landing = m_TargetPosition + Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, 360f / totalEvents * eventCount, 0)) * (m_Radius / 2);
        AttackInfo attack = m_Attack with { deltaHP = m_Attack.deltaHP / totalEvents };
        Team enemy = BraskUtil.GetEnemyTeam(m_Unit.GetTeam());
        if (Projectile.Spawn(m_ProjectilePrefab, FindJoint(m_AttackLocator), m_Unit, landing, enemy, attack) is not IAOEProjectile shot)
            return;

        shot.HitBox.SetRadius(m_Radius);
        shot.HitBox.OverrideHitPosition(m_TargetPosition);
    }
}
