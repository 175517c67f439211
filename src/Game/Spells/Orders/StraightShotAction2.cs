namespace Ironvale.Game;

/// <summary>One shot along a line that a spell has drawn.</summary>
public sealed class StraightShotAction2 : SpellShotAction2
{
    [Authored, Joint] private string m_AttackLocator = "";
    private Vector3 m_ShotVector = Vector3.UnitZ;
    private float m_Radius = 1;

    protected override Vector3? Aim => m_Transform.Position + m_ShotVector;

    /// <param name="shotVector">The direction and length of the shot.</param>
    /// <param name="radius">Half the width that a swept projectile covers.</param>
    public void SetTarget(Vector3 shotVector, float radius)
    {
        m_ShotVector = shotVector;
        m_Radius = radius;
    }

    protected override void Fire(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;
        Transform locator = FindJoint(m_AttackLocator);
        Team enemy = BraskUtil.GetEnemyTeam(m_Unit.GetTeam());
        if (Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, locator.Position + m_ShotVector, enemy, m_Attack) is SweptProjectile swept)
            swept.m_SweptCollisionRadius = m_Radius;
    }
}
