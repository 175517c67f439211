namespace Ironvale.Game.Developer;

/// <summary>One line of a fact sheet.</summary>
/// <param name="Icon">A sprite name.</param>
/// <param name="Gain">What the next level adds.</param>
/// <param name="Note">Small print below the line.</param>
internal sealed record Figure(string Icon, string Name, string Value = "", string Gain = "", string Note = "");
