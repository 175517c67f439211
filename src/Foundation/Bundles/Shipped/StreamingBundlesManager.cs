/*
 * Brings shipped bundles into memory in two phases and then serves asset and scene loads from
 * them. ReadBundles reads the files listed in the manifest on a background thread; OpenBundles
 * waits for that, opens the bundles by path and enters them in the catalog, which maps asset names
 * to bundles. State records the phase, and each phase ends by notifying its own list of listeners.
 * Restart returns to the beginning from any point. Loads run as coroutines here, because their
 * handles have no manager to update them.
 */
using System.Collections;
using System.Text;

namespace Ironvale.Game;

/// <summary>
/// Manages the bundles that ship with the program, which let a new player start without a download. Their files are read first and opened
/// in a second phase.
/// </summary>
public sealed class StreamingBundlesManager : Behaviour
{
    private const string MANIFEST = "intro_bundle_manifest.json";

    private static StreamingBundlesManager? s_Instance;

    /// <summary>
    /// Filled by the first phase and emptied when the second completes; the key is the bundle name.
    /// </summary>
    private readonly Dictionary<string, (string Path, byte[] Bytes)> m_LoadedBundleBytes = [];
    private readonly Dictionary<string, AssetBundle> m_LoadedBundles = [];
    /// <summary>
    /// Lower-case asset name, without folder or extension, to the name of the bundle that provides
    /// it.
    /// </summary>
    private readonly Dictionary<string, string> m_Catalog = [];

    /// <summary>Bundles being opened. A bundle can't be opened twice, so those of an abandoned phase must be unloaded first.</summary>
    private readonly List<AssetLoad<AssetBundle>> m_Opening = [];
    private readonly List<Action<bool>> m_OnStartedLoadingCompleteListeners = [];
    private readonly List<Action<bool>> m_OnFinishLoadingCompleteListeners = [];

    public static StreamingBundlesManager Instance
    {
        get
        {
            if (s_Instance.Exists())
                return s_Instance;
            SceneObject home = World.Create("StreamingAssetsManager");
            home.KeepAcrossScenes();
            return s_Instance = home.Add<StreamingBundlesManager>();
        }
    }

    public PreloadState State { get; private set; }

    /// <summary>
    /// Covers the gap between the phases too: files that are read but not opened can't serve loads
    /// yet.
    /// </summary>
    public bool InProgress => State is PreloadState.InProgress or PreloadState.ReadyToComplete;

    public static bool EnabledAndReady() => Instance.State is PreloadState.Finished or PreloadState.ErrorOnFinish;

    public void StartPreloadingStreamingAssetBundles(Action<bool>? listener = null)
    {
        if (listener != null)
            m_OnStartedLoadingCompleteListeners.Add(listener);
        // The first call starts the reading, and its listener is answered when ReadBundles ends.
        // Once the state is final, listeners are answered immediately.
        if (State == PreloadState.NotStarted)
            Run(ReadBundles());
        else if (!InProgress)
            Notify(m_OnStartedLoadingCompleteListeners, State == PreloadState.Finished);
    }

    public void FinishPreloadingStreamingAssetBundles(Action<bool>? listener = null)
    {
        if (listener != null)
            m_OnFinishLoadingCompleteListeners.Add(listener);
        // May be called while files are still being read, since OpenBundles waits for them. Before
        // the first phase has started, the listener is only queued.
        if (InProgress)
            Run(OpenBundles());
        else if (State != PreloadState.NotStarted)
            Notify(m_OnFinishLoadingCompleteListeners, State == PreloadState.Finished);
    }

    /// <summary>Releases everything and aborts running phases.</summary>
    public void Restart()
    {
        Log.Info("[StreamingBundlesManager] Restarting. Enabled: True");
        // Must come before DropOpening is run below, which would otherwise be stopped as well.
        // Listeners stay queued and are answered by the next run.
        StopAll();
        State = PreloadState.NotStarted;
        m_Catalog.Clear();
        m_LoadedBundleBytes.Clear();
        foreach (AssetBundle bundle in m_LoadedBundles.Values)
            bundle.Unload(keepObjects: false);
        m_LoadedBundles.Clear();
        // Bundles still being opened aren't in m_LoadedBundles, so they need a cleanup of their
        // own. After a second Restart the list is still filled, and the cleanup starts again.
        if (m_Opening.Count > 0)
            Run(DropOpening());
    }

    /// <summary>Whether a load can be served from here now.</summary>
    public bool IsBundleLoaded(string name) => IsReadyFor(name) && IsBundleHeld(name);

    /// <summary>
    /// Unlike IsBundleLoaded, this neither logs nor refuses while the phases are running.
    /// </summary>
    public bool IsBundleHeld(string name) => m_LoadedBundles.ContainsKey(name);

    public AssetBundle? GetBundle(string name) => m_LoadedBundles.GetValueOrDefault(name);

    /// <summary>Also answers while the bundles are being read.</summary>
    public string? GetBundleNameForAsset(string assetName) => m_Catalog.GetValueOrDefault(assetName.ToLowerInvariant());

    /// <summary>
    /// Asks the catalog alone, which keeps its entries after UnloadBundle; IsBundleHeld tells
    /// whether the bundle is still there.
    /// </summary>
    public bool IsAssetLoaded(string assetName) => GetBundleNameForAsset(assetName) != null;

    /// <summary>Keeps the assets that were taken from it.</summary>
    public void UnloadBundle(string name)
    {
        if (m_LoadedBundles.Remove(name, out AssetBundle? bundle))
            bundle.Unload(keepObjects: true);
    }

    /// <summary>Ends the second phase without opening the files that were read.</summary>
    public void UnloadStreamingBundleBytes() => CompleteSecondPhase(success: true);

    public bool TryGetBundleName(string assetName, out string bundleName) => TryGetBundleNameWithFallback(assetName, "", out bundleName);

    public bool TryGetBundleNameWithFallback(string assetName, string fallback, out string bundleName)
    {
        bundleName = "";
        if (!IsReadyFor(assetName))
            return false;
        // The fallback is looked up only if the asset itself isn't in the catalog.
        string? found = GetBundleNameForAsset(assetName) ?? GetBundleNameForAsset(fallback);
        bundleName = found ?? "";
        return found != null;
    }

    public T? LoadAsset<T>(string bundleName, string assetName)
        where T : EngineObject =>
        GetBundle(bundleName)?.Load<T>(assetName);

    public List<T>? LoadAllAssets<T>(string bundleName)
        where T : EngineObject =>
        GetBundle(bundleName)?.LoadAll<T>();

    public BundleAssetHandle<T> LoadAssetAsync<T>(string bundleName, string assetName, string fallback)
        where T : EngineObject
    {
        // A null manager makes the handle's own Update do nothing, so LoadInto has to finish it.
        // INVALID_REF marks it as persistent, and its Unload has no manager to report to.
        var handle = new BundleAssetHandle<T>(null, ABM.INVALID_REF, bundleName, assetName, fallback);
        Run(LoadInto(handle, fallback));
        return handle;
    }

    public BundleAssetHandleAsync<T> LoadAssetAsyncSlow<T>(string bundleName, string assetName)
        where T : EngineObject
    {
        var handle = new BundleAssetHandleAsync<T>(null, ABM.INVALID_REF, bundleName, assetName);
        Run(LoadInto(handle, ""));
        return handle;
    }

    public BundleBinaryHandle<T> LoadBinaryAssetAsync<T>(string bundleName, string assetName)
        where T : class
    {
        var handle = new BundleBinaryHandle<T>(null, ABM.INVALID_REF, bundleName, assetName);
        Run(LoadInto(handle, ""));
        return handle;
    }

    public BundleLevelHandle LoadSceneAsync(string bundleName, string sceneName, bool additive, bool setActive)
    {
        var handle = new BundleLevelHandle(null, bundleName, sceneName, additive, setActive);
        Run(Advance(handle));
        return handle;
    }

    private static IEnumerator Advance(BundleLevelHandle handle)
    {
        // Updates before the first check, so a handle that completes at once costs no frame.
        for (handle.Update(); !handle.IsDone(); handle.Update())
            yield return null;
    }

    private static void Notify(List<Action<bool>> listeners, bool success)
    {
        // Copied and cleared before the calls, so a listener may register again from its callback
        // without disturbing the loop; it then waits for the next notification.
        Action<bool>[] waiting = [.. listeners];
        listeners.Clear();
        foreach (Action<bool> listener in waiting)
            listener(success);
    }

    private static string PathOf(string file) => Path.Combine(Resources.Folder, AssetBundleUtil.OUTPUT_PATH, file);

    private bool IsReadyFor(string name)
    {
        if (InProgress)
            Log.Error($"[StreamingBundlesManager] Trying to find {name} but manager is not ready");
        return !InProgress;
    }

    /// <summary>
    /// The bundle must be held when this runs, so callers check IsBundleLoaded first. If neither
    /// the asset nor the fallback exists, the handle still finishes, with null, and nobody polls it
    /// forever.
    /// </summary>
    private IEnumerator LoadInto<T>(AssetHandle<T> handle, string fallback)
        where T : EngineObject
    {
        AssetBundle bundle = GetBundle(handle.BundleName)!;
        AssetLoad<T>? load = bundle.LoadAsync<T>(handle.AssetName) ?? (fallback.Length > 0 ? bundle.LoadAsync<T>(fallback) : null);
        if (load != null)
            yield return load;
        handle.Finish(load?.Asset);
    }

    private IEnumerator ReadBundles()
    {
        Log.Info("[StreamingBundlesManager] START PRELOADING STREAMING ASSET BUNDLES");
        State = PreloadState.InProgress;
        System.Threading.Tasks.Task<Dictionary<string, (string Path, byte[] Bytes)>?> reading = Host.RunInBackground(ReadFiles);
        yield return Wait.Until(() => reading.IsCompleted);
        // Success is tested before Result, which would throw for a failed task. A null result, as
        // from a missing manifest, also takes the error branch, where the message falls back to
        // the manifest's name.
        if (reading is { IsCompletedSuccessfully: true, Result: { } files })
        {
            foreach ((string name, (string Path, byte[] Bytes) file) in files)
            {
                // An empty array stands for a missing file. It is logged and left out, and the
                // phase still succeeds with the remaining bundles.
                if (file.Bytes.Length > 0)
                    m_LoadedBundleBytes[name] = file;
                else
                    Log.Error($"[StreamingBundlesManager] There is no bundle at {file.Path}");
            }

            State = PreloadState.ReadyToComplete;
        }
        else
        {
            Log.Error($"[StreamingBundlesManager] The list of shipped bundles can't be read: {reading.Exception?.InnerException?.Message ?? MANIFEST}");
            State = PreloadState.ErrorOnStart;
        }

        Notify(m_OnStartedLoadingCompleteListeners, State == PreloadState.ReadyToComplete);
    }

    /// <summary>A missing file reads as empty; returns null if the manifest is missing.</summary>
    private static Dictionary<string, (string Path, byte[] Bytes)>? ReadFiles()
    {
        string list = PathOf(MANIFEST);
        if (!File.Exists(list))
            return null;
        var manifest = StreamingBundlesManifest.FromJson(File.ReadAllText(list, Encoding.UTF8));
        // Distinct is needed because ToDictionary throws on a repeated key. A name listed under
        // two managers is read from the folder of the first.
        return manifest?.GetBundleNames().Distinct().ToDictionary(static name => name, name => ReadBundle(manifest.FindManager(name), name));
    }

    private static (string Path, byte[] Bytes) ReadBundle(string manager, string name)
    {
        string path = Path.Combine(Resources.Folder, AssetBundleUtil.GetPackedPath(manager), name);
        return (path, File.Exists(path) ? File.ReadAllBytes(path) : []);
    }

    private IEnumerator OpenBundles()
    {
        Log.Info("[StreamingBundlesManager] FINISH LOADING STREAMING ASSET BUNDLES");
        // Waits for the reading to end, and for DropOpening to release bundles left from before a
        // Restart. If the reading failed, there is nothing to open and the phase completes with
        // false.
        yield return Wait.Until(() => State != PreloadState.InProgress && m_Opening.Count == 0);
        bool isReadable = State == PreloadState.ReadyToComplete;

        // Opened from the file, so that what was read ahead doesn't stay in memory.
        List<(string Name, AssetLoad<AssetBundle> Load)> loads =
            [.. m_LoadedBundleBytes.Where(static file => !ABMs.IsBundleLoaded(file.Key))
                .Select(static file => (file.Key, AssetBundle.OpenAsync(file.Value.Path)))];
        // The loads were collected into a list because they are enumerated twice, here and below;
        // a lazy query would call OpenAsync again the second time.
        m_Opening.AddRange(loads.Select(static bundle => bundle.Load));
        yield return Wait.Until(IsOpeningDone);
        m_Opening.Clear();
        // Enter runs for each bundle as this loop advances. A bundle that failed to open is logged
        // there and yields no names, which doesn't change the reported success.
        foreach (string asset in loads.SelectMany(bundle => Enter(bundle.Name, bundle.Load.Asset)))
            Log.Warning($"[StreamingBundlesManager] Catalog already contains asset name {asset}, skipping");
        CompleteSecondPhase(isReadable);
    }

    private void CompleteSecondPhase(bool success)
    {
        m_LoadedBundleBytes.Clear();
        // Set before the listeners are called, so that they can load from here right away.
        State = success ? PreloadState.Finished : PreloadState.ErrorOnStart;
        Notify(m_OnFinishLoadingCompleteListeners, success);
    }

    /// <summary>
    /// True for an empty list, so a phase with nothing to open goes straight on.
    /// </summary>
    private bool IsOpeningDone() => m_Opening.TrueForAll(static load => load.Done);

    private IEnumerator DropOpening()
    {
        yield return Wait.Until(IsOpeningDone);
        // Asset is null where opening failed.
        foreach (AssetLoad<AssetBundle> load in m_Opening)
            load.Asset?.Unload(keepObjects: false);
        // Cleared last, since OpenBundles takes an empty list as the sign that it may open the
        // files again.
        m_Opening.Clear();
    }

    /// <summary>Registers a bundle to serve loads from; developer scenes register all bundles this way.</summary>
    /// <returns>The assets that another bundle already provides.</returns>
    internal List<string> Enter(string name, AssetBundle? bundle)
    {
        List<string> skipped = [];
        if (bundle == null)
        {
            Log.Error($"[StreamingBundlesManager] Couldn't load bundle with name {name}");
            return skipped;
        }

        m_LoadedBundles[name] = bundle;
        foreach (string path in bundle.AssetPaths.Concat(bundle.ScenePaths))
        {
            // "Units/Tank_Model01.prefab" becomes "tank_model01", the form that
            // GetBundleNameForAsset looks up.
            string asset = Path.GetFileNameWithoutExtension(path).ToLowerInvariant();
            // The first bundle to provide a name keeps it. If "a" and then "b" contain "crate",
            // the catalog stays with "a" and "crate" is returned as skipped; a repeat within one
            // bundle isn't reported.
            if (!m_Catalog.TryAdd(asset, name) && m_Catalog[asset] != name)
                skipped.Add(asset);
        }

        return skipped;
    }
}
