/*
 * Tracks who needs each bundle, queues loads for the missing ones and closes those no longer
 * needed. A request marks the bundle persistent or adds a reference number, then queues a load, or
 * waits in m_EarlyRequests while there is no manifest. Updates on each frame pass queued loads
 * through a fixed set of slots, then advance the asset handles in m_LoadOperations. Releasing the
 * last reference moves a bundle from m_LoadedAssetBundles to m_UnloadingAssetBundles, where it
 * waits until the whole batch can be closed.
 */
namespace Ironvale.Game;

/// <summary>Reference counting and unloading of bundles.</summary>
public sealed partial class ABM
{
    private const int MAX_LOADS = 20;
    private const int MAX_CACHELOAD = 10;

    /// <summary>One counter shared by all managers.</summary>
    private static int s_RefHandle = INVALID_REF;

    private readonly Dictionary<string, LoadedAssetBundle> m_LoadedAssetBundles = [];
    private readonly List<LoadedAssetBundle> m_UnloadingAssetBundles = [];
    /// <summary>
    /// Reference numbers by bundle name. Release leaves an emptied set in place, so a key alone
    /// doesn't mean the bundle is in use; test the count, as IsRefCounted does.
    /// </summary>
    private readonly Dictionary<string, HashSet<int>> m_References = [];
    private readonly HashSet<string> m_Persistent = [];

    /// <summary>Bundles requested before the content location was known.</summary>
    private readonly HashSet<string> m_EarlyRequests = [];
    /// <summary>
    /// Holds waiting and running loads alike; a running one also sits in m_CacheloadSlots, where
    /// null marks a free slot.
    /// </summary>
    private readonly Dictionary<string, AssetBundleDownload> m_LoadFromCacheOperations = [];
    private readonly AssetBundleDownload?[] m_CacheloadSlots = new AssetBundleDownload?[MAX_CACHELOAD];
    private readonly List<BaseBundleHandle> m_LoadOperations = [];

    public bool IsUnloading => m_UnloadingAssetBundles.Count > 0;

    /// <summary>The versions of the bundles that are loaded.</summary>
    public IEnumerable<string> LoadedHashes => m_LoadedAssetBundles.Keys.Where(name => m_Manifest?.Has(name) == true).Select(name => m_Manifest!.Hash(name));

    /// <summary>True while any load or required download is pending.</summary>
    public bool IsLoading => m_LoadOperations.Count > 0 || m_LoadFromCacheOperations.Count > 0 || IsDownloadingRequiredBundles();

    /// <summary>Descriptions of the pending loads.</summary>
    public IEnumerable<string> Loading => m_LoadOperations.Select(static handle => handle.ToString()!).Concat(m_LoadFromCacheOperations.Keys);

    /// <summary>Returns the bundle once it and all its dependencies are loaded.</summary>
    public LoadedAssetBundle? GetLoadedAssetBundle(string name) =>
        m_LoadedAssetBundles.TryGetValue(name, out LoadedAssetBundle? bundle)
        && (!m_Dependencies.TryGetValue(name, out string[]? needs) || Array.TrueForAll(needs, m_LoadedAssetBundles.ContainsKey))
            ? bundle
            : null;

    public bool IsAssetBundleLoaded(string name) => GetLoadedAssetBundle(name) != null;

    public bool IsRefCounted(string name) => m_References.GetValueOrDefault(name)?.Count > 0;

    /// <summary>A persistent bundle stays loaded without references, and across game mode changes.</summary>
    public void SetBundlePersistent(string name) => m_Persistent.Add(name);

    /// <summary>
    /// Only removes the mark. A bundle without references stays loaded until Clear, or until a
    /// later reference to it is taken and released.
    /// </summary>
    public void UnsetBundlePersistent(string name) => m_Persistent.Remove(name);

    /// <summary>Requests a bundle and returns the reference handle that keeps it loaded.</summary>
    public int DownloadBundleAndDependencies(string name, bool persistent, bool includeDependencies)
    {
        // The counter starts at 0 and is incremented before use, so the first counted handle is 1.
        // The bundle and its dependencies share one number: if it is 5, each of their sets
        // receives 5.
        int reference = persistent ? INVALID_REF : ++s_RefHandle;
        foreach (string needed in includeDependencies ? WithDependencies(name) : [name])
            EnsureBundleIsLoadedOrDownloading(needed, reference);
        return reference;
    }

    /// <summary>Releases a reference; the bundle is unloaded when none remain.</summary>
    public void UnloadBundle(string name, int reference)
    {
        // Releasing a number twice, or passing INVALID_REF, ends here, since the set doesn't
        // contain it.
        if (StreamingBundlesManager.Instance.IsBundleHeld(name) || m_References.GetValueOrDefault(name)?.Contains(reference) != true)
            return;
        // Release ignores a dependency that doesn't hold this number, as when the request was made
        // without dependencies.
        foreach (string needed in m_Dependencies.GetValueOrDefault(name, []).Prepend(name))
            Release(needed, reference);
    }

    /// <summary>Cancels all non-persistent loads, so that a late scene doesn't end up in the next mode.</summary>
    public void DropLoads() => m_LoadOperations.RemoveAll(static handle => !handle.IsPersistent());

    /// <summary>Unloads everything that is not persistent; called on a game mode change.</summary>
    public void Clear()
    {
        DropLoads();
        // Numbers handed out earlier become void: a later UnloadBundle no longer finds them and
        // returns.
        m_References.Clear();
        // The copy lets the loop remove entries. A bundle that the streaming manager also holds is
        // forgotten here but not closed.
        foreach ((string name, LoadedAssetBundle bundle) in m_LoadedAssetBundles.ToList())
        {
            if (m_Persistent.Contains(name))
                continue;
            m_LoadedAssetBundles.Remove(name);
            if (!StreamingBundlesManager.Instance.IsBundleHeld(name))
                m_UnloadingAssetBundles.Add(bundle);
        }

        ResetLoadingPercents();
    }

    public void ResetLoadingPercents()
    {
        m_CompletedLoadingWeight = 0;
        m_DownloadedBytes = 0;
    }

    private void EnsureBundleIsLoadedOrDownloading(string name, int reference)
    {
        if (reference == INVALID_REF)
            SetBundlePersistent(name);
        else if (m_References.TryGetValue(name, out HashSet<int>? holders))
            holders.Add(reference);
        else
            m_References[name] = [reference];

        // Without a manifest neither hash nor dependencies are known, so only the name is kept;
        // OnInitializationComplete later loads it together with what it depends on.
        if (m_Manifest == null)
            m_EarlyRequests.Add(name);
        else
            LoadOrDownload(name);
    }

    /// <summary>
    /// Keeps to one operation per bundle: a loaded or queued name is left alone, and one in
    /// m_DownloadOperations is only marked required. Callers must make sure that m_Manifest is set.
    /// </summary>
    private void LoadOrDownload(string name)
    {
        if (m_LoadedAssetBundles.ContainsKey(name))
            return;
        if (m_DownloadOperations.ContainsKey(name))
            MarkRequired(name);
        else if (!m_Manifest!.Has(name))
            Log.Error($"{Name} The content has no bundle {name}");
        else if (!m_LoadFromCacheOperations.ContainsKey(name))
            m_LoadFromCacheOperations[name] = new AssetBundleDownload(name, GetAssetBundleURL(name), m_Manifest.Hash(name), requiresDownload: false);
    }

    private void Release(string name, int reference)
    {
        // Goes on only if this call removed the last number. With holders 3 and 7, releasing 3
        // returns here, and releasing 7 afterwards continues.
        if (!m_References.TryGetValue(name, out HashSet<int>? holders) || !holders.Remove(reference) || holders.Count > 0)
            return;
        // The persistent test must come before Remove, which would otherwise take the bundle out
        // of the table.
        if (!m_Persistent.Contains(name) && m_LoadedAssetBundles.Remove(name, out LoadedAssetBundle? bundle)
            && !StreamingBundlesManager.Instance.IsBundleHeld(name))
            m_UnloadingAssetBundles.Add(bundle);
    }

    private void UpdateLoadedBundles()
    {
        // One bundle that can't unload yet holds back the whole batch, and UpdateBundles does no
        // other work meanwhile.
        if (!IsUnloading || !m_UnloadingAssetBundles.TrueForAll(static bundle => bundle.CanUnload()))
            return;
        foreach (LoadedAssetBundle bundle in m_UnloadingAssetBundles)
            bundle.Unload();
        m_UnloadingAssetBundles.Clear();
    }

    private void UpdateLoadsFromCache()
    {
        // Each slot starts at most one load per call, so 25 waiting loads need at least three
        // calls. When nothing is waiting the loop still continues, because later slots may hold
        // running loads.
        for (int slot = 0; slot < MAX_CACHELOAD; slot++)
        {
            UpdateLoadFromCache(slot);
            if (m_CacheloadSlots[slot] != null)
                continue;
            if (m_LoadFromCacheOperations.Values.FirstOrDefault(static load => !load.Started) is not { } next)
                continue;
            next.StartDownload();
            m_CacheloadSlots[slot] = next;
            // Updating at once lets a load that completes immediately free its slot in the same
            // frame.
            UpdateLoadFromCache(slot);
        }
    }

    private void UpdateLoadFromCache(int slot)
    {
        if (m_CacheloadSlots[slot] is not { } load)
            return;
        load.Update();
        if (!load.IsDone)
            return;
        ProcessFinishedDownload(load);
        m_LoadFromCacheOperations.Remove(load.Name);
        m_CacheloadSlots[slot] = null;
    }

    /// <summary>Spreads a burst of loads over several frames.</summary>
    private void UpdateUnpacking()
    {
        // Counts only handles that this call completes; those already done are removed without
        // using up the limit. If 25 handles all finish on their first Update, 20 go now and 5 on
        // the next call.
        int finished = 0;
        for (int i = 0; i < m_LoadOperations.Count && finished < MAX_LOADS; i++)
        {
            BaseBundleHandle handle = m_LoadOperations[i];
            bool wasDone = handle.IsDone();
            handle.Update();
            if (!handle.IsDone())
                continue;
            m_CompletedLoadingWeight += handle.LoadingWeight;
            // Stepping back makes up for the shift of the later entries; otherwise the next handle
            // would be skipped.
            m_LoadOperations.RemoveAt(i--);
            if (!wasDone)
                finished++;
        }
    }

    /// <summary>
    /// Unlike Clear, this also takes persistent bundles and aborts queued loads. The bundles must
    /// reach the unloading list before their table is cleared, or nothing would close them.
    /// </summary>
    private void ResetLoads()
    {
        m_References.Clear();
        m_Persistent.Clear();
        m_EarlyRequests.Clear();
        m_LoadOperations.Clear();
        m_UnloadingAssetBundles.AddRange(m_LoadedAssetBundles.Values);
        m_LoadedAssetBundles.Clear();
        foreach (AssetBundleDownload load in m_LoadFromCacheOperations.Values)
            load.Abort();
        m_LoadFromCacheOperations.Clear();
        Array.Clear(m_CacheloadSlots);
    }
}
