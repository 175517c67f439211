namespace Ironvale.Game.Developer;

/// <summary>A row of the design as it lies among the others: one card, crate or event, whatever its level.</summary>
/// <param name="ID">Without a level.</param>
/// <param name="Name">In the player's language.</param>
/// <param name="Picture">Name of a sprite.</param>
/// <param name="Icon">Stands in for a picture that nobody has drawn.</param>
/// <param name="Rarity">Colours the frame; none for what has no rarity.</param>
/// <param name="Points">What stands in the corner; empty for nothing.</param>
/// <param name="Plate">Sprite behind it.</param>
internal sealed record Entry(string ID, string Name, string Picture, string Icon, Rarity? Rarity = null, string Points = "", string Plate = "Points");
