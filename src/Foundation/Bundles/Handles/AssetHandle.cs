/*
 * Holds the state that handles of single assets share: a load ends through Finish, called by a
 * subclass or by StreamingBundlesManager, or early through Unload.
 */
namespace Ironvale.Game;

/// <summary>Base class for handles of single assets.</summary>
public abstract class AssetHandle<T>(ABM? manager, int reference, string bundleName, string assetName) : BaseBundleHandle(manager)
    where T : EngineObject
{
    private T? m_Object;
    private bool m_Done;

    public bool IsUnloaded { get; private set; }

    public string BundleName { get; } = Checked(bundleName, "Bundle");

    public string AssetName { get; } = Checked(assetName, "Asset");

    /// <summary>Null until done, or if the asset doesn't exist.</summary>
    public T? GetAsset() => m_Object;

    /// <summary>
    /// Unloading counts as done, so pollers stop waiting even if Finish never ran and GetAsset
    /// still gives null.
    /// </summary>
    public sealed override bool IsDone() => m_Done || IsUnloaded;

    public sealed override bool IsPersistent() => reference == ABM.INVALID_REF;

    public sealed override void Unload()
    {
        // The reference is given back once, however often Unload is called.
        if (IsUnloaded)
            return;
        IsUnloaded = true;
        Manager?.UnloadBundle(BundleName, reference);
    }

    public override string ToString() => $"{BundleName}.{AssetName}-Unpack: ";

    internal virtual void Finish(T? asset)
    {
        m_Object = asset;
        m_Done = true;
    }

    /// <summary>
    /// An empty name is only logged, then used as it stands.
    /// </summary>
    private static string Checked(string name, string kind)
    {
        if (name.Length == 0)
            Log.Error($"BundleAssetHandle() {kind} name cannot be null or empty");
        return name;
    }
}
