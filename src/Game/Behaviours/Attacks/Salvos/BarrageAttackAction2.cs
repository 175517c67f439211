namespace Ironvale.Game;

/// <summary>A barrage as a unit's main weapon, with the damage and range of its card.</summary>
public sealed class BarrageAttackAction2 : BarrageBaseAction2
{
    [Authored] private float m_DamageMultiplier = 1;

    public override float EngageDistance => m_Range;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UseCardValues();
    }

    protected override float CalculateDamage() => m_DPS * m_Cooldown * m_DamageMultiplier;
}
