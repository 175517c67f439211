namespace Ironvale.Game;

/// <summary>Loads a serialized record from a bundle.</summary>
public sealed class BundleBinaryHandle<T>(ABM? manager, int reference, string bundleName, string assetName)
    : BundleAssetHandle<RawAsset>(manager, reference, bundleName, assetName)
    where T : class
{
    private T? m_BinObject;

    /// <summary>Null if the record is missing or unreadable.</summary>
    public T? GetBinObject() => m_BinObject;

    internal override void Finish(RawAsset? asset)
    {
        if (asset != null)
            m_BinObject = AssetBundleUtil.Deserialize<T>(asset);
        base.Finish(asset);
    }
}
