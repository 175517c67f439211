namespace Ironvale.ContentBuild.Packing;

/// <summary>What the last build knew of a bundle.</summary>
public sealed class BundleState
{
    /// <summary>Of everything that went into it.</summary>
    public string Fingerprint = "";

    /// <summary>Of its bytes.</summary>
    public string Hash = "";

    public long Size;
}
