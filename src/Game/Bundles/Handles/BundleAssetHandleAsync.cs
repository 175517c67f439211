/*
 * Waits for the bundle, starts a single asynchronous load and finishes with its asset on a later
 * update, or with null if the bundle or the asset doesn't exist.
 */
namespace Ironvale.Game;

/// <summary>Takes a large asset out of its bundle over several frames.</summary>
public sealed class BundleAssetHandleAsync<T>(ABM? manager, int reference, string bundleName, string assetName)
    : AssetHandle<T>(manager, reference, bundleName, assetName)
    where T : EngineObject
{
    private AssetLoad<T>? m_Request;

    public override float LoadingWeight => 0.5f;

    public override void Update()
    {
        if (IsDone() || Manager == null)
            return;
        // Checked first, so a completed request delivers without looking at the bundle again.
        if (m_Request is { Done: true })
            Finish(m_Request.Asset);
        else if (!Manager.BundleExists(BundleName))
            Finish(null);
        else if (m_Request == null && Manager.GetLoadedAssetBundle(BundleName) is { } bundle && (m_Request = bundle.LoadAsync<T>(AssetName)) == null)
            Finish(null);
    }
}
