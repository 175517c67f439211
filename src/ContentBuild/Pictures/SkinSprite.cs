namespace Ironvale.ContentBuild.Pictures;

/// <summary>A sprite of the skins.</summary>
/// <param name="Name">Without the skin's name.</param>
/// <param name="Drawing">File name without ending.</param>
/// <param name="Border">Edges that aren't stretched: left, bottom, right, top.</param>
/// <param name="With">Values for the placeholders of the drawing; a colour's name stands for the skin's colour.</param>
/// <param name="HasStates">Makes a sprite for each state of a control, too.</param>
public sealed record SkinSprite(
    string Name, string Drawing, int[]? Border = null, Dictionary<string, string>? With = null, bool HasStates = false);
