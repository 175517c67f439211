namespace Ironvale.Game;

/// <summary>The order in which a unit's behaviours react to an incoming hit.</summary>
public enum PreHitPriority
{
    None,
    AdjustPriority,
    Dodge,
    CCImmune,
    HQSlot,
    ScaleDamage,
    CheatDeath,
}
