namespace Ironvale.Game;

/// <summary>Loads a large asset from its bundle over several frames.</summary>
public sealed class BundleAssetHandleAsync<T>(ABM? manager, int reference, string bundleName, string assetName)
    : BundleAssetHandle<T>(manager, reference, bundleName, assetName)
    where T : EngineObject
{
    public override float LoadingWeight => 0.5f;

    public override string ToString() => $"{BundleName}.{AssetName}-UnpackAsync: ";

    protected override void Take(LoadedAssetBundle bundle) => Await(bundle.LoadAsync<T>(AssetName));
}
