namespace Ironvale.Game;

/// <summary>Fires at the target and at the enemies nearest to it.</summary>
public sealed class MultiShotAction2 : FanAttackAction
{
    [Authored] private int m_MaxTargets = 5;

    /// <summary>Factor on the damage of each projectile.</summary>
    [Authored] private float m_ScaleDamage = 1;

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        if (GetTarget() is { } target)
            FireAround(target, m_MaxTargets, eventCount, m_ScaleDamage * CalculateDamage(totalEvents));
    }
}
