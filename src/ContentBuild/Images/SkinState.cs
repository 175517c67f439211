namespace Ironvale.ContentBuild.Images;

/// <summary>How a control state differs from the normal look.</summary>
/// <param name="Drawing">Another drawing; null uses the sprite's own.</param>
/// <param name="Light">Lightens all colours by this fraction.</param>
/// <param name="With">Overrides placeholder values.</param>
public sealed record SkinState(string? Drawing = null, float Light = 0, Dictionary<string, string>? With = null);
