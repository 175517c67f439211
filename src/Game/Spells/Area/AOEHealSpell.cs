/*
 * Describes a healing area to RepeatingSpell through overrides, and picks the own team's units
 * that can be healed.
 */
namespace Ironvale.Game;

/// <summary>Heals the own soldiers in an area in pulses.</summary>
public sealed class AOEHealSpell : RepeatingSpell
{
    /// <summary>For each unit and pulse.</summary>
    public float m_Health = 10;
    /// <summary>
    /// With the defaults, 10 pulses of 10 health offer a unit that stays inside 100 in all.
    /// </summary>
    public int m_Pulses = 10;
    public float m_TimeBetweenPulses = 1;
    public float m_Range = 10;
    public Template? m_HealPrefab;
    public Template? m_OnHealEffectPrefab;

    protected override float LastingRadius => m_Range;

    protected override int Pulses => m_Pulses;

    protected override float Interval => m_TimeBetweenPulses;

    protected override float DeltaHP => m_Health;

    protected override Template? AreaEffect => m_HealPrefab;

    protected override Template? HitEffect => m_OnHealEffectPrefab;

    public void TuneHealRadius(float radius) => m_Range = radius;

    public override Vector2 GetExtents() => new(m_Range);

    public override List<Unit> GetTargets(Vector3 position)
    {
        // Buff makes QueryArea choose the own team and skip its test for valid enemy targets.
        UnitQuery query = QueryArea(position, m_Range, PassiveType.Buff);
        query.CanHealHealth();
        return query.Query();
    }
}
