namespace Ironvale.Game.Developer;

/// <summary>A card, crate or event in the browser's grid, independent of level.</summary>
/// <param name="ID">The id without a level.</param>
/// <param name="Name">The localized name.</param>
/// <param name="Picture">A sprite name.</param>
/// <param name="Icon">The fallback if that sprite doesn't exist.</param>
/// <param name="Rarity">Colours the frame; null if there is no rarity.</param>
/// <param name="Points">The text in the corner; may be empty.</param>
/// <param name="Plate">The sprite behind that text.</param>
internal sealed record Entry(string ID, string Name, string Picture, string Icon, Rarity? Rarity = null, string Points = "", string Plate = "Points");
