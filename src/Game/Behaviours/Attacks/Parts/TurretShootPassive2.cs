/*
 * Opens the weapon's protected numbers to tuning, and after each attack event shows a strike on
 * the target that the unit has at that moment.
 */
namespace Ironvale.Game;

/// <summary>A vehicle's turret, with numbers of its own.</summary>
public sealed class TurretShootPassive2 : BasePartShootPassive2
{
    public void TuneTurretDPS(float dps) => m_DPS = dps;

    /// <summary>
    /// Adds to the authored properties and removes none.
    /// </summary>
    public void TuneTurrentAtkType(AttackProperties properties) => m_AttackProperties |= properties;

    public void TuneTurretAtkRange(float range) => m_Range = range;

    public void TuneTurretAOERadius(float radius) => m_AOERadius = radius;

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        base.OnAttack(eventCount, totalEvents);
        if (m_Unit.GetTarget() is { } target)
            m_Unit.ShowStrike(target, isBlow: false);
    }
}
