/*
 * Provides assets, scenes and whole bundles, by bundle name or by asset name alone. Synchronous
 * loads need the bundle in memory and return null without it. Asynchronous ones ask for the bundle
 * through Request, then Register a handle that UpdateUnpacking advances frame by frame. The
 * catalogue variants find the bundle name with FindBundle and pass it to the matching method that
 * takes one.
 */
namespace Ironvale.Game;

/// <summary>The load operations. Bundles shipped with the program take precedence over downloaded ones.</summary>
public sealed partial class ABM
{
    private static StreamingBundlesManager Shipped => StreamingBundlesManager.Instance;

    /// <summary>Loads synchronously from a bundle that is already loaded.</summary>
    public T? LoadAsset<T>(string bundleName, string assetName)
        where T : EngineObject
    {
        // The shipped bundle is used even if this manager has loaded one of the same name.
        if (Shipped.IsBundleLoaded(bundleName))
            return Shipped.LoadAsset<T>(bundleName, assetName);
        if (GetLoadedAssetBundle(bundleName) is { } bundle)
            return bundle.Load<T>(assetName);
        Log.Error($"{Name}.LoadAsset() Failed to load \"{assetName}\" bundle \"{bundleName}\" was not loaded");
        return null;
    }

    /// <summary>
    /// Starts no load. An asset name that no bundle lists and a bundle that isn't loaded each log
    /// an error and give null.
    /// </summary>
    public T? LoadAsset<T>(string assetName)
        where T : EngineObject =>
        FindBundle(assetName, "", nameof(LoadAsset)) is { } bundleName ? LoadAsset<T>(bundleName, assetName) : null;

    public List<T>? LoadAllAssets<T>(string bundleName)
        where T : EngineObject
    {
        if (Shipped.IsBundleLoaded(bundleName))
            return Shipped.LoadAllAssets<T>(bundleName);
        if (GetLoadedAssetBundle(bundleName) is { } bundle)
            return bundle.LoadAll<T>();
        Log.Error($"{Name}.LoadAllAssets() Failed to load assets bundle \"{bundleName}\" was not loaded");
        return null;
    }

    /// <summary>Loads synchronously from a downloaded bundle that is already loaded.</summary>
    public IReadOnlyList<EngineObject>? LoadAssetWithSubAssets(string assetName)
    {
        // A bundle that is known but not loaded, or still lacks a dependency, gives null without
        // an error; only a failed name lookup is logged below.
        if (GetBundleNameForAsset(assetName, out string bundleName))
            return GetLoadedAssetBundle(bundleName)?.LoadAssetWithSubAssets(assetName);
        Log.Error($"{Name}.LoadAsset() Could not find bundle name for asset {assetName}");
        return null;
    }

    /// <summary>
    /// Request runs before the handle is built, because the handle takes the reference number, or
    /// INVALID_REF for a persistent load. For a shipped bundle no reference is taken and the
    /// persistent flag has no effect.
    /// </summary>
    public BundleAssetHandle<T> LoadAssetAsync<T>(string bundleName, string assetName, string fallback = "", bool persistent = false)
        where T : EngineObject =>
        Shipped.IsBundleLoaded(bundleName)
            ? Shipped.LoadAssetAsync<T>(bundleName, assetName, fallback)
            : Register(new BundleAssetHandle<T>(this, Request(bundleName, persistent), bundleName, assetName, fallback));

    /// <summary>Returns null if no bundle contains the asset or its fallback.</summary>
    public BundleAssetHandle<T>? LoadAssetAsyncFromCatalog<T>(string assetName, string fallback = "", bool persistent = false)
        where T : EngineObject =>
        FindBundle(assetName, fallback, nameof(LoadAssetAsyncFromCatalog)) is { } bundleName
            ? LoadAssetAsync<T>(bundleName, assetName, fallback, persistent)
            : null;

    public BundleAssetHandleAsync<T> LoadAssetAsyncSlow<T>(string bundleName, string assetName, bool persistent = false)
        where T : EngineObject =>
        Shipped.IsBundleLoaded(bundleName)
            ? Shipped.LoadAssetAsyncSlow<T>(bundleName, assetName)
            : Register(new BundleAssetHandleAsync<T>(this, Request(bundleName, persistent), bundleName, assetName));

    /// <summary>
    /// The empty fallback makes FindBundle skip its last lookup, so only the asset name itself
    /// counts.
    /// </summary>
    public BundleAssetHandleAsync<T>? LoadAssetAsyncSlowFromCatalog<T>(string assetName, bool persistent = false)
        where T : EngineObject =>
        FindBundle(assetName, "", nameof(LoadAssetAsyncSlowFromCatalog)) is { } bundleName
            ? LoadAssetAsyncSlow<T>(bundleName, assetName, persistent)
            : null;

    public BundleBinaryHandle<T> LoadBinaryAssetAsync<T>(string bundleName, string assetName, bool persistent = false)
        where T : class =>
        Shipped.IsBundleLoaded(bundleName)
            ? Shipped.LoadBinaryAssetAsync<T>(bundleName, assetName)
            : Register(new BundleBinaryHandle<T>(this, Request(bundleName, persistent), bundleName, assetName));

    public BundleBinaryHandle<T>? LoadBinaryAssetAsyncFromCatalog<T>(string assetName, bool persistent = false)
        where T : class =>
        FindBundle(assetName, "", nameof(LoadBinaryAssetAsyncFromCatalog)) is { } bundleName
            ? LoadBinaryAssetAsync<T>(bundleName, assetName, persistent)
            : null;

    /// <summary>
    /// Passes setActive on unchanged, whereas LoadSceneAsyncFromCatalog first turns it off for
    /// bundles that the streaming manager doesn't hold.
    /// </summary>
    public BundleLevelHandle LoadSceneAsync(string bundleName, string sceneName, bool additive, bool setActive)
    {
        if (Shipped.IsBundleLoaded(bundleName))
            return Shipped.LoadSceneAsync(bundleName, sceneName, additive, setActive);
        // The reference number isn't passed on, so UnloadBundle can't release it; the reference
        // lasts until Clear or Reset empties the table.
        Request(bundleName, persistent: false);
        return Register(new BundleLevelHandle(this, bundleName, sceneName, additive, setActive));
    }

    /// <param name="setActive">Only applies to a scene that ships with the program.</param>
    public BundleLevelHandle? LoadSceneAsyncFromCatalog(string sceneName, bool additive, bool setActive = false) =>
        FindBundle(sceneName, "", nameof(LoadSceneAsyncFromCatalog)) is { } bundleName
            ? LoadSceneAsync(bundleName, sceneName, additive, setActive && Shipped.IsBundleHeld(bundleName))
            : null;

    /// <summary>
    /// INVALID_REF comes back both for a shipped bundle and for a persistent request. Handing it to
    /// UnloadBundle later does nothing, so callers needn't tell the cases apart.
    /// </summary>
    public int LoadBundle(string bundleName, bool persistent, bool includeDependencies) => Shipped.IsBundleLoaded(bundleName)
        ? INVALID_REF
        : DownloadBundleAndDependencies(bundleName, persistent, includeDependencies);

    /// <summary>
    /// Each name gets its own reference number: if two listed bundles depend on a third, that one
    /// holds two references. The numbers aren't returned. An empty list requests nothing but still
    /// registers a handle.
    /// </summary>
    public BundleListHandle LoadBundleList(IReadOnlyList<string> bundleNames, bool persistent)
    {
        foreach (string name in bundleNames)
            Request(name, persistent);
        return Register(new BundleListHandle(this, bundleNames, persistent));
    }

    private int Request(string bundleName, bool persistent) => DownloadBundleAndDependencies(bundleName, persistent, includeDependencies: true);

    /// <summary>
    /// Only a registered handle is advanced by UpdateUnpacking. Handles are updated in the order
    /// they were added, so the limit per frame favours older ones.
    /// </summary>
    private T Register<T>(T handle)
        where T : BaseBundleHandle
    {
        m_LoadOperations.Add(handle);
        return handle;
    }

    /// <summary>
    /// The IsInitialized test keeps a simple query from logging an error, which
    /// GetBundleNameForAsset does before initialization.
    /// </summary>
    public bool HasAsset(string assetName) =>
        Shipped.TryGetBundleName(assetName, out _) || (IsInitialized && GetBundleNameForAsset(assetName, out _));

    /// <summary>
    /// Anything the streaming manager finds, under either name, wins before the catalogue is asked;
    /// the catalogue then tries the asset and last the fallback. Only the bundle name is returned,
    /// not which of the two names matched, so LoadAssetAsync is given both. Null is logged here
    /// under the caller's name.
    /// </summary>
    private string? FindBundle(string assetName, string fallback, string operation)
    {
        if (Shipped.TryGetBundleNameWithFallback(assetName, fallback, out string bundleName)
            || GetBundleNameForAsset(assetName, out bundleName)
            || (fallback.Length > 0 && GetBundleNameForAsset(fallback, out bundleName)))
            return bundleName;
        Log.Error($"{Name}.{operation}() Could not find bundle name for asset {assetName}{(fallback.Length > 0 ? " or fallback " + fallback : "")}");
        return null;
    }
}
