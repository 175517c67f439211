/*
 * Turns the unit towards a stored line and fires one projectile along it. SetTarget has to come
 * first, because the turn and the shot both read its vector. OnUpdate turns the unit, while the
 * first animator event fires, whether or not the turn is complete.
 */
namespace Ironvale.Game;

/// <summary>One shot along a line that a spell has drawn.</summary>
public sealed class StraightShotAction2 : AnimatorAction2
{
    [Authored] private AttackInfo m_Attack;
    [Authored] private Template? m_ProjectilePrefab;
    [Authored, Joint] private string m_AttackLocator = "";

    /// <summary>Seconds.</summary>
    [Authored] private float m_TimeToFaceTarget = 0.25f;

    private Vector3 m_ShotVector = Vector3.UnitZ;
    private float m_Radius = 1;
    private float m_Timer = -1;

    public override Priority ActionPriority => Priority.Spell;

    /// <param name="shotVector">The direction and length of the shot.</param>
    /// <param name="radius">Half the width that a swept projectile covers.</param>
    public void SetTarget(Vector3 shotVector, float radius) => (m_ShotVector, m_Radius) = (shotVector, radius);

    protected override void OnBegin()
    {
        m_Timer = m_TimeToFaceTarget;
        base.OnBegin();
    }

    protected override void OnUpdate()
    {
        if (m_Timer <= 0)
            return;
        m_Timer -= Time.Step;
        // The weight of the current rotation shrinks with the time left: 0.125 of 0.25 seconds
        // gives 0.5. A facing time of 0 returns above, before the division.
        m_Transform.Rotation = Maths.Blend(Maths.Look(m_ShotVector, Vector3.UnitY), m_Transform.Rotation, m_Timer / m_TimeToFaceTarget);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;
        Transform locator = FindJoint(m_AttackLocator);
        Team enemy = BraskUtil.GetEnemyTeam(m_Unit.GetTeam());
        // The shot aims at a point, and only a swept projectile takes the radius.
        if (Projectile.Spawn(m_ProjectilePrefab, locator, m_Unit, locator.Position + m_ShotVector, enemy, m_Attack) is SweptProjectile swept)
            swept.m_SweptCollisionRadius = m_Radius;
    }
}
