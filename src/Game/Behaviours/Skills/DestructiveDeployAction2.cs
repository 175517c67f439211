/*
 * On its animation event, fires a projectile from a joint at each enemy that the query finds
 * around the unit, all with the same damage and on-hit effects. From OnBegin to OnEnd the unit is
 * untargetable. OnInitialize has to run first, because the event uses the effect instances and the
 * joint that it prepares.
 */
namespace Ironvale.Game;

/// <summary>The entrance of a unit that lands with a blast and cannot be targeted until it stands.</summary>
public sealed class DestructiveDeployAction2 : AnimatorAction2
{
    [Authored] private float m_Damage = 10;
    [Authored] private float m_Radius = 10;
    [Authored] private Template? m_ProjectilePrefab;
    [Authored, Joint] private string m_ProjectileLocator = "";
    [Authored] private TunableActionReference m_ActionOnHit = new();
    [Authored] private TunablePassiveReference m_PassiveOnHit = new();

    private Transform m_Locator = null!;

    public override Priority ActionPriority => Priority.Highest;

    public override bool AllowInterrupts => false;

    public void TuneAreaDMG(float damage) => m_Damage = damage;

    public void TuneAreaBlastRadius(float radius) => m_Radius = radius;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_ActionOnHit.Instantiate(GetTunableHandle());
        m_PassiveOnHit.Instantiate(GetTunableHandle());
        m_Locator = FindJoint(m_ProjectileLocator);
    }

    protected override void OnBegin()
    {
        RestartAnimationRun();
        m_Unit.GetTargetable().SetTargetable(false);
    }

    /// <summary>
    /// Undoes OnBegin: a run that began without ending here would leave the unit untargetable.
    /// </summary>
    protected override void OnEnd() => m_Unit.GetTargetable().SetTargetable(true);

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        UnitQuery query = QueryEnemies();
        query.SetTargetType(m_Unit.GetData().m_TargetType);
        // The radius is measured from the unit's position, although the projectiles start at the
        // joint.
        query.SetRange(m_Radius, m_Unit.GetPosition());
        var attack = new AttackInfo(m_Damage) { onHitAction2 = m_ActionOnHit.Instance, onHitPassive2 = m_PassiveOnHit.Instance };

        // A copy, because a hit that lands at once may run the shared query again.
        foreach (Unit enemy in query.SortedQuery(m_Unit.GetPosition()).ToArray())
            Projectile.Spawn(m_ProjectilePrefab, m_Locator, m_Unit, enemy, attack);
        // Disallowed as soon as the volley is out, because the entrance is meant to happen once.
        SetAllowed(false);
    }
}
