namespace Ironvale.Game.Developer;

/// <summary>One line about an entry.</summary>
/// <param name="Icon">Name of a sprite.</param>
/// <param name="Name">What it is about.</param>
/// <param name="Value">How much or which.</param>
/// <param name="Gain">What the next step adds.</param>
/// <param name="Note">Small print below the line.</param>
internal sealed record Figure(string Icon, string Name, string Value = "", string Gain = "", string Note = "");
