namespace Ironvale.Engine;

/// <summary>An asset in the index of a bundle.</summary>
public sealed class AssetEntry
{
    public string Name = "";

    /// <summary>Its place in the bundle: folders, name and ending.</summary>
    public string File = "";

    /// <summary>See <see cref="AssetFormats"/>.</summary>
    public string Format = "";

    /// <summary>Names of the assets it refers to, so that they can be decoded together.</summary>
    public string[] Needs = [];
}
