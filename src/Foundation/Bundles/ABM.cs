/*
 * Brings a content set from a server address to a usable state and drives its work on each frame.
 * Initialize only starts the manifest download; EachFrame then runs UpdateBundles, which calls
 * InitialUpdate until the manifest, sizes and catalogue have been read. OnInitializationComplete
 * stores the results and starts the loads requested early. From then on UpdateBundles also
 * advances the asset handles. Reset aborts the work and clears the state, after which Initialize
 * can be called again.
 */
namespace Ironvale.Game;

/// <summary>The asset bundle manager for one content set: downloads, loads and unloads bundles and provides their assets.</summary>
public sealed partial class ABM : Behaviour
{
    /// <summary>The handle of a load that is not reference-counted; its bundle stays loaded.</summary>
    public const int INVALID_REF = 0;

    /// <summary>
    /// Filled from the manifest in ReadManifest and empty before that, so earlier requests can't
    /// include their dependencies.
    /// </summary>
    private readonly Dictionary<string, string[]> m_Dependencies = [];
    private AssetBundleDownload? m_InitialDownload;
    private BundleManifest? m_Manifest;
    /// <summary>
    /// Null if the manifest doesn't list the bundle, which InitialUpdate treats as finished.
    /// </summary>
    private BundleBinaryHandle<Dictionary<string, ulong>>? m_SizesBundle;
    private BundleBinaryHandle<AssetBundleCatalogue>? m_CatalogBundle;
    private Dictionary<string, ulong>? m_Sizes;
    private AssetBundleCatalogue? m_Catalogue;
    private string m_BaseDownloadingURL = "";

    public bool IsInitialized { get; private set; }

    /// <summary>Total size of all bundles, in bytes.</summary>
    public ulong TotalSize { get; private set; }

    /// <summary>Bytes that were missing when the content set was opened.</summary>
    public ulong TotalDownloadSize { get; private set; }

    /// <summary>Loads finish before the game updates.</summary>
    public override int Order => -900;

    /// <summary>Points the manager at the content of a server.</summary>
    public void Initialize(string location)
    {
        // Must be set before GetAssetBundleURL is called, which joins base and name without adding
        // a separator.
        m_BaseDownloadingURL = AssetBundleUtil.GetBaseURL(location, Name);
        string manifest = AssetBundleUtil.GetManifestBundleName(Name);
        m_InitialDownload = new AssetBundleDownload(manifest, GetAssetBundleURL(manifest));
        m_InitialDownload.StartDownload();
        Info($"Initialize {m_InitialDownload.URL}");
    }

    public BundleManifest? GetManifest() => m_Manifest;

    public string GetAssetBundleURL(string name) => m_BaseDownloadingURL + name;

    /// <summary>
    /// Answers from the manifest, so it works as soon as that is read, even before IsInitialized.
    /// Until then it logs an error and returns false.
    /// </summary>
    public bool BundleExists(string name)
    {
        if (m_Manifest != null)
            return m_Manifest.Has(name);
        Log.Error($"{Name}.BundleExists() ABM is not initialized");
        return false;
    }

    /// <summary>
    /// Zero can mean that no sizes were loaded, which is silent, or that the name is unknown, which
    /// is logged; TryGetValue sets size to 0 in that case.
    /// </summary>
    public ulong GetBundleSize(string name)
    {
        if (m_Sizes == null)
            return 0;
        if (!m_Sizes.TryGetValue(name, out ulong size))
            Log.Warning($"{Name}.GetBundleSize() Couldn't find size for bundle {name}");
        return size;
    }

    public bool GetBundleNameForAsset(string assetName, out string bundleName)
    {
        bundleName = "";
        if (!IsInitialized)
        {
            Log.Error($"{Name}.GetBundleNameForAsset() Not initialized");
            return false;
        }

        // A name missing from the catalogue gives false without an error here. Only content
        // without a catalogue falls through to the names of the shipped bundles.
        if (m_Catalogue != null)
            return m_Catalogue.TryGetBundleName(assetName, out bundleName);
        if (StreamingBundlesManager.Instance.TryGetBundleName(assetName, out bundleName))
            return true;
        Log.Error($"{Name}.GetBundleNameForAsset() Catalogue hasn't been initialized, this function won't work");
        return false;
    }

    /// <summary>Returns to the state before <see cref="Initialize"/>; bundles are unloaded over the next frames.</summary>
    public void Reset()
    {
        IsInitialized = false;
        m_InitialDownload?.Abort();
        m_InitialDownload = null;
        m_Manifest = null;
        m_SizesBundle = null;
        m_CatalogBundle = null;
        m_Dependencies.Clear();
        ResetLoads();
        ResetDownloads();
    }

    protected override void EachFrame()
    {
        RecordDebugState();
        UpdateBundles();
        RecordDebugState();
    }

    protected override void WhenDestroyed()
    {
        // Otherwise downloads that finish later would open bundles that are never closed.
        Reset();
        ABMs.Forget();
    }

    /// <summary>
    /// Cache loads run even before initialization, because the sizes and catalogue bundles arrive
    /// through them. Unpacking comes last, so handles can use bundles that were loaded in the same
    /// frame.
    /// </summary>
    private void UpdateBundles()
    {
        UpdateLoadedBundles();
        // Bundles that are being unloaded must not be touched.
        if (IsUnloading)
            return;
        if (!IsInitialized)
            InitialUpdate();
        UpdateDownloads();
        UpdateLoadsFromCache();
        if (IsInitialized)
            UpdateUnpacking();
    }

    private void InitialUpdate()
    {
        if (m_Manifest == null && !ReadManifest())
            return;
        // These two handles aren't in m_LoadOperations, and UpdateUnpacking doesn't run yet, so
        // they are advanced here.
        m_SizesBundle?.Update();
        m_CatalogBundle?.Update();
        // Comparing with false lets a null handle pass: null and true both count as finished, and
        // only a handle that reports false keeps the manager waiting.
        if (m_SizesBundle?.IsDone() != false && m_CatalogBundle?.IsDone() != false)
            OnInitializationComplete();
    }

    private bool ReadManifest()
    {
        m_InitialDownload?.Update();
        if (m_InitialDownload is not { IsDone: true, Bundle: { } bundle })
            return false;
        m_Manifest = bundle.Load<BundleManifest>(BundleManifest.ASSET);
        // The manifest object stays in use after its bundle is closed, hence keepObjects.
        bundle.Unload(keepObjects: true);
        if (m_Manifest == null)
        {
            // m_InitialDownload stays set and m_Manifest null, so the next frame comes back here
            // and updates the download again.
            m_InitialDownload.Refuse("it holds no manifest");
            return false;
        }

        m_InitialDownload = null;
        // Must precede LoadRecord, whose requests look up dependencies in this table.
        foreach (string name in m_Manifest.Names)
            m_Dependencies[name] = m_Manifest.AllDependencies(name);
        m_SizesBundle = LoadRecord<Dictionary<string, ulong>>(AssetBundleUtil.GetSizesBundleName(Name), AssetBundleUtil.GetSizesAssetName(Name));
        m_CatalogBundle = LoadRecord<AssetBundleCatalogue>(AssetBundleUtil.GetCatalogueBundleName(Name), AssetBundleUtil.GetCatalogueAssetName(Name));
        return true;
    }

    /// <summary>
    /// Requests the bundle as persistent, so no reference needs to be released and Clear leaves it
    /// loaded.
    /// </summary>
    private BundleBinaryHandle<T>? LoadRecord<T>(string bundleName, string assetName)
        where T : class
    {
        if (!m_Manifest!.Has(bundleName))
            return null;
        DownloadBundleAndDependencies(bundleName, persistent: true, includeDependencies: true);
        return new BundleBinaryHandle<T>(this, INVALID_REF, bundleName, assetName);
    }

    private void OnInitializationComplete()
    {
        m_Catalogue = m_CatalogBundle?.GetBinObject();
        m_Sizes = m_SizesBundle?.GetBinObject();
        TotalSize = 0;
        TotalDownloadSize = 0;
        foreach (ulong size in m_Sizes?.Values ?? Enumerable.Empty<ulong>())
            TotalSize += size;
        // Without sizes no downloads are registered and both totals stay 0.
        if (m_Sizes != null)
            RegisterDownloads(m_Manifest!);
        IsInitialized = true;
        // Dependencies can be expanded only now. If early bundles A and B both need C, C comes up
        // twice but LoadOrDownload queues it once. The list is a copy, so the loop doesn't depend
        // on m_EarlyRequests staying unchanged.
        foreach (string name in m_EarlyRequests.SelectMany(WithDependencies).ToList())
            LoadOrDownload(name);
        m_EarlyRequests.Clear();
        Info($"Initialized, downloading {UIUtil.BytesToString(TotalDownloadSize)}/{UIUtil.BytesToString(TotalSize)}");
    }

    private void Info(string text) => Log.Info($"[{Name}] {text}");
}
