namespace Ironvale.Engine;

/// <summary>An asset in the index of a bundle.</summary>
public sealed class AssetEntry
{
    public string Name = "";

    /// <summary>Its path in the bundle, including the extension.</summary>
    public string File = "";

    /// <summary>See <see cref="AssetFormats"/>.</summary>
    public string Format = "";

    /// <summary>Names of the assets it depends on, so that they can be decoded together.</summary>
    public string[] Needs = [];
}
