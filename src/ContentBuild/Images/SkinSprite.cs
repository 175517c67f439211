namespace Ironvale.ContentBuild.Images;

/// <summary>A skinned sprite.</summary>
/// <param name="Name">Without the skin prefix.</param>
/// <param name="Drawing">The file name without extension.</param>
/// <param name="Border">Nine-slice borders: left, bottom, right, top.</param>
/// <param name="With">Values for the drawing's placeholders; a colour name refers to the skin's colour.</param>
/// <param name="HasStates">Also generates a sprite for each control state.</param>
/// <param name="Hover">Values for a lighter sprite, which controls show while the mouse is over them.</param>
public sealed record SkinSprite(
    string Name, string Drawing, int[]? Border = null, Dictionary<string, string>? With = null, bool HasStates = false,
    Dictionary<string, string>? Hover = null);
