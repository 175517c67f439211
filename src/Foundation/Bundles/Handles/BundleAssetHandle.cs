namespace Ironvale.Game;

/// <summary>
/// Loads an asset, or a fallback if it is missing, as soon as its bundle is available. Textures and models are decoded on other threads.
/// </summary>
public class BundleAssetHandle<T>(ABM? manager, int reference, string bundleName, string assetName, string fallbackAssetName = "")
    : AssetHandle<T>(manager, reference, bundleName, assetName)
    where T : EngineObject
{
    private AssetLoad<T>? m_Request;

    public override float LoadingWeight => 0.2f;

    public override void Update()
    {
        if (IsDone() || Manager == null)
            return;
        if (m_Request is { Done: true })
            Finish(m_Request.Asset);
        else if (!Manager.BundleExists(BundleName))
            Finish(null);
        else if (m_Request == null && Manager.GetLoadedAssetBundle(BundleName) is { } bundle)
            Take(bundle);
    }

    /// <summary>Called when the bundle is available.</summary>
    protected virtual void Take(LoadedAssetBundle bundle)
    {
        string name = bundle.Bundle.Contains(AssetName) ? AssetName : fallbackAssetName;
        if (!bundle.Bundle.Contains(name) || bundle.Bundle.IsCreated(name))
            Finish(bundle.Bundle.Load<T>(name));
        else
            Await(bundle.LoadAsync<T>(name));
    }

    protected void Await(AssetLoad<T>? request)
    {
        m_Request = request;
        if (request == null)
            Finish(null);
    }
}
