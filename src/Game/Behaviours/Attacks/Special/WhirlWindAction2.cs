namespace Ironvale.Game;

/// <summary>One spin that strikes every enemy around the unit, which cannot be targeted meanwhile. It uses no cooldown and no token.</summary>
public sealed class WhirlWindAction2 : SpecialAttackAction2
{
    private readonly List<Unit> m_Victims = [];

    /// <summary>Per enemy and event.</summary>
    [Authored] private float m_Damage = 10;
    [Authored] private float m_Radius = 10;
    [Authored, Joint] private string m_ProjectileLocator = "";

    private Transform m_Locator = null!;
    private bool m_HasStruck;

    public override Priority ActionPriority => Priority.Skill;

    public void TuneAreaDMG(float damage) => m_Damage = damage;

    public void TuneAreaBlastRadius(float radius) => m_Radius = radius;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        m_Locator = FindJoint(m_ProjectileLocator);
    }

    protected override void OnBegin()
    {
        RestartAnimationRun();
        m_HasStruck = false;
        m_Unit.GetTargetable().SetTargetable(false);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        m_HasStruck = true;
        if (m_ProjectilePrefab == null)
            return;

        UnitQuery query = QueryEnemies();
        query.SetTargetType(m_Unit.GetData().m_TargetType);
        query.SetRange(m_Radius, m_Unit.GetPosition());
        m_Victims.Clear();
        m_Victims.AddRange(query.SortedQuery(m_Unit.GetPosition(), 0));

        var attack = new AttackInfo(m_Damage, heal: false) { onHitAction2 = m_ActionOnHit.Instance, onHitPassive2 = m_PassiveOnHit.Instance };
        foreach (Unit victim in m_Victims)
            Projectile.Spawn(m_ProjectilePrefab, m_Locator, m_Unit, victim, attack);
    }

    /// <summary>The base would report every spin as longer than a cooldown that was never started.</summary>
    protected override void OnAnimatorEnd()
    {
    }

    /// <summary>A spin that was broken off too early may be made up for.</summary>
    protected override void OnEnd()
    {
        m_Unit.GetTargetable().SetTargetable(true);
        if (m_HasStruck)
            SetAllowed(false);
    }
}
