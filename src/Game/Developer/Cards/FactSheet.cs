namespace Ironvale.Game.Developer;

/// <summary>The design data of an entry at one level and rank.</summary>
/// <param name="Kind">A short label next to the rarity.</param>
/// <param name="Text">The description.</param>
/// <param name="Groups">The stats.</param>
internal sealed record FactSheet(string Kind, string Text, IReadOnlyList<FigureGroup> Groups);
