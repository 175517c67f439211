namespace Ironvale.ContentBuild.Pictures;

/// <summary>How a state of a control differs from its usual look.</summary>
/// <param name="Drawing">Another drawing; none takes the sprite's own.</param>
/// <param name="Light">Makes all colours lighter by this share.</param>
/// <param name="With">Replaces values of the drawing.</param>
public sealed record SkinState(string? Drawing = null, float Light = 0, Dictionary<string, string>? With = null);
