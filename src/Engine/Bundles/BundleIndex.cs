namespace Ironvale.Engine;

/// <summary>What a bundle holds. Lies in it as its first file.</summary>
public sealed class BundleIndex
{
    public const string FILE = "index.json";

    public string Name = "";

    public AssetEntry[] Assets = [];
}
