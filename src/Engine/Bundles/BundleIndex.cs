namespace Ironvale.Engine;

/// <summary>A bundle's table of contents, stored as its first file.</summary>
public sealed class BundleIndex
{
    public const string FILE = "index.json";

    public string Name = "";

    public AssetEntry[] Assets = [];
}
