namespace Ironvale.Game;

/// <summary>Takes a record out of a bundle.</summary>
public sealed class BundleBinaryHandle<T>(ABM? manager, int reference, string bundleName, string assetName)
    : BundleAssetHandle<RawAsset>(manager, reference, bundleName, assetName)
    where T : class
{
    private T? m_BinObject;

    /// <summary>None when the record is missing or can't be read.</summary>
    public T? GetBinObject() => m_BinObject;

    internal override void Finish(RawAsset? asset)
    {
        if (asset != null)
            m_BinObject = AssetBundleUtil.Deserialize<T>(asset);
        base.Finish(asset);
    }
}
