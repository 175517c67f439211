namespace Ironvale.Game;

/// <summary>A localized stat shown on a card.</summary>
/// <param name="Stat">Its kind; None for abilities, whose stats have free names.</param>
/// <param name="Name">The localized name.</param>
/// <param name="Value">The formatted value.</param>
public readonly record struct StatLine(SpellStat Stat, string Name, string Value);
