namespace Ironvale.Game.Developer;

/// <summary>Lines under a heading; the first group of a sheet has none.</summary>
internal sealed record FigureGroup(string Title, IReadOnlyList<Figure> Figures);
