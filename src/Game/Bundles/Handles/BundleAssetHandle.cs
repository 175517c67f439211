namespace Ironvale.Game;

/// <summary>Takes an asset out of its bundle as soon as that is there; another name may stand in for a missing one.</summary>
public class BundleAssetHandle<T>(ABM? manager, int reference, string bundleName, string assetName, string fallbackAssetName = "")
    : AssetHandle<T>(manager, reference, bundleName, assetName)
    where T : EngineObject
{
    public override float LoadingWeight => 0.2f;

    public override void Update()
    {
        if (IsDone() || Manager == null)
            return;
        if (!Manager.BundleExists(BundleName))
            Finish(null);
        else if (Manager.GetLoadedAssetBundle(BundleName) is { } bundle)
            Finish(bundle.Load<T>(AssetName) ?? (fallbackAssetName.Length > 0 ? bundle.Load<T>(fallbackAssetName) : null));
    }
}
