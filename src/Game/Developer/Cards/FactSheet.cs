namespace Ironvale.Game.Developer;

/// <summary>All that the design says about an entry at one step and rank.</summary>
/// <param name="Kind">A word or two beside the rarity.</param>
/// <param name="Text">What players read about it.</param>
/// <param name="Groups">Its figures.</param>
internal sealed record FactSheet(string Kind, string Text, IReadOnlyList<FigureGroup> Groups);
