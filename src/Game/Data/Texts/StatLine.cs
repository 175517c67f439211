namespace Ironvale.Game;

/// <summary>A figure that a card shows, in the player's language.</summary>
/// <param name="Stat">What it tells; None for abilities, which name theirs freely.</param>
/// <param name="Name">In words.</param>
/// <param name="Value">As it is written.</param>
public readonly record struct StatLine(SpellStat Stat, string Name, string Value);
