namespace Ironvale.Rules;

/// <summary>The stats that a spell card can show.</summary>
public enum SpellStat
{
    None,
    Damage,
    Duration,
    HealAmount,
    AttackNumber,
    DecoyHP,
    AreaRadius,
    LevelReduction,
    DamageReduction,
    UnitHealth,
    UnitRange,
    UnitAttack,
    UnitSpeed,
}
