namespace Ironvale.Game;

/// <summary>Whom an area spell reaches.</summary>
public enum PassiveType
{
    /// <summary>Helps the caster's team.</summary>
    Buff,

    /// <summary>Harms the enemy team.</summary>
    Debuff,
}
