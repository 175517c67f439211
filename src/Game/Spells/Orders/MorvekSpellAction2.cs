namespace Ironvale.Game;

/// <summary>A volley that does double damage below half health, and earns an action point when it brings down a building.</summary>
public sealed class MorvekSpellAction2 : UnitShotAction2
{
    private const float WEAKENED_SHARE = 0.5f;
    private const float WEAKENED_FACTOR = 2;

    /// <summary>A building that falls this soon after a hit counts as brought down by it.</summary>
    private const float EXTRA_AP_SECONDS = 0.25f;

    /// <summary>One for each projectile.</summary>
    [Authored, Joint] private string[] m_AttackLocators = [];
    private float m_ExtraAPTimer = -1;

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

    protected override void Shoot(Unit target)
    {
        AttackInfo attack = m_Attack with { deltaHP = GetDeltaHP(target) };
        foreach (string name in m_AttackLocators)
        {
            Projectile? shot = Projectile.Spawn(m_ProjectilePrefab, FindJoint(name), m_Unit, target, attack);
            shot?.SetOnHit(() => m_ExtraAPTimer = EXTRA_AP_SECONDS);
            shot?.SetNextTarget(() => FindNext(shot));
        }
    }

    private float GetDeltaHP(Unit target)
    {
        float factor = target.GetHealth().GetPercentage() < WEAKENED_SHARE ? WEAKENED_FACTOR : 1;
        return factor * m_Attack.deltaHP / m_AttackLocators.Length;
    }

    private Unit? FindNext(Projectile shot)
    {
        if (TakeNearest() is { } next)
            shot.SetDeltaHP(GetDeltaHP(next));
        return SpellTarget;
    }

    private void OnUnitDeath(Unit unit, Hit? deathBlow)
    {
        if (m_ExtraAPTimer > Util.EPSILON && unit == SpellTarget && unit.GetData() is BuildingData { m_APValue: > 0 })
            ActionPoints.Get()?.GenerateAP(1, m_Unit.GetRootTransform());
    }
}
