namespace Ironvale.ContentBuild.Packing;

/// <summary>A bundle's state after the previous build.</summary>
public sealed class BundleState
{
    /// <summary>The hash of its inputs.</summary>
    public string Fingerprint = "";

    /// <summary>The hash of its bytes.</summary>
    public string Hash = "";

    public long Size;
}
