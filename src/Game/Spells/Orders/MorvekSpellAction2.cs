namespace Ironvale.Game;

/// <summary>A volley that does double damage below half health, and earns an action point when it brings down a building.</summary>
public sealed class MorvekSpellAction2 : SpellShotAction2
{
    private const float WEAKENED_SHARE = 0.5f;
    private const float WEAKENED_FACTOR = 2;

    /// <summary>A building that falls this soon after a hit counts as brought down by it.</summary>
    private const float EXTRA_AP_SECONDS = 0.25f;

    /// <summary>One for each projectile.</summary>
    [Authored, Joint] private string[] m_AttackLocators = [];
    private Unit? m_SpellTarget;
    private float m_ExtraAPTimer = -1;

    protected override Vector3? Aim => m_SpellTarget.Exists() ? m_SpellTarget.GetPosition() : null;

    public void SetTarget(Unit target) => m_SpellTarget = target;

    public override void Update()
    {
        if (m_ExtraAPTimer > 0)
            m_ExtraAPTimer -= Time.Step;
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        DeathAction2.onDeath += OnUnitDeath;
    }

    protected override void WhenDisabled() => DeathAction2.onDeath -= OnUnitDeath;

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0 || !m_SpellTarget.Exists())
            return;

        float factor = m_SpellTarget.GetHealth().GetPercentage() < WEAKENED_SHARE ? WEAKENED_FACTOR : 1;
        AttackInfo attack = m_Attack with { deltaHP = factor * m_Attack.deltaHP / m_AttackLocators.Length };
        foreach (string name in m_AttackLocators)
            Projectile.Spawn(m_ProjectilePrefab, FindJoint(name), m_Unit, m_SpellTarget, attack)?.SetOnHit(() => m_ExtraAPTimer = EXTRA_AP_SECONDS);
    }

    private void OnUnitDeath(Unit unit, Hit? deathBlow)
    {
        if (m_ExtraAPTimer < Util.EPSILON || unit != m_SpellTarget || unit.GetData() is not BuildingData { m_APValue: > 0 })
            return;

        ActionPoints.Get()?.GenerateAP(1, m_Unit.GetRootTransform());
        m_SpellTarget = null;
    }
}
