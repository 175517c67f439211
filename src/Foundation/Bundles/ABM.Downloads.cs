/*
 * Fetches the bundles that are neither loaded nor cached. RegisterDownloads makes one entry per
 * such bundle in m_DownloadOperations, so it has to run before names are queued: names without an
 * entry are ignored. SetBundlesRequired and AddBundlesToDownloadQueue then fill two queues, and
 * each call of UpdateDownloads advances the slots, hands finished bundles to m_LoadedAssetBundles
 * and refills free slots through FindDownload. An entry is removed when its download finishes, so
 * m_RequiredSet and the queues may hold names with nothing left to do, and their readers check for
 * the entry.
 */
namespace Ironvale.Game;

/// <summary>Downloads: required bundles come first; background downloads use a single slot, when allowed.</summary>
public sealed partial class ABM
{
    private const int MAX_DOWNLOADS = 8;
    private const int DEFAULT_DOWNLOADS = 4;

    private readonly Dictionary<string, AssetBundleDownload> m_DownloadOperations = [];
    private readonly HashSet<string> m_RequiredSet = [];
    private readonly Queue<string> m_RequiredDownloads = [];
    private readonly Queue<string> m_QueuedDownloads = [];
    private readonly AssetBundleDownload?[] m_DownloadSlots = new AssetBundleDownload?[MAX_DOWNLOADS];
    private int m_DownloadSlotCount = DEFAULT_DOWNLOADS;
    private bool m_AllowBackgroundDownloading;
    private bool m_AutomaticBundleDownloadingAllowed;
    private float m_CompletedLoadingWeight;
    private ulong m_DownloadedBytes;

    public int GetDownloadCount() => m_DownloadOperations.Count;

    public void SetDownloadSlotCount(int count)
    {
        // 0 becomes 1 and 20 becomes 7. Lowering the count stops nothing: slots beyond it finish
        // their download but get no new one.
        m_DownloadSlotCount = Math.Clamp(count, 1, MAX_DOWNLOADS - 1);
        Info($"SetDownloadSlotCount: {m_DownloadSlotCount}");
    }

    public void SetBackgroundDownloadingAllowed(bool allowed)
    {
        if (m_AllowBackgroundDownloading == allowed)
            return;
        Info($"SetBackgroundDownloadingAllowed: {allowed}");
        m_AllowBackgroundDownloading = allowed;
    }

    public void SetAutomaticBundleDownloadingAllowed(bool allowed)
    {
        if (m_AutomaticBundleDownloadingAllowed == allowed)
            return;
        Info($"SetRandomDownloadingAllowed: {allowed}");
        m_AutomaticBundleDownloadingAllowed = allowed;
    }

    /// <summary>Queues bundles for background download, in this order.</summary>
    public void AddBundlesToDownloadQueue(params IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            if (m_Manifest?.Has(name) != true)
            {
                Log.Error($"{Name}.AddBundlesToDownloadQueue() Bundle {name} doesn't exist");
                continue;
            }

            foreach (string needed in WithDependencies(name))
            {
                if (m_DownloadOperations.ContainsKey(needed))
                    m_QueuedDownloads.Enqueue(needed);
            }
        }
    }

    public void SetBundlesRequired(params IEnumerable<string> names)
    {
        foreach (string needed in names.SelectMany(WithDependencies))
            MarkRequired(needed);
    }

    public bool IsDownloadingRequiredBundles() => m_RequiredSet.Any(m_DownloadOperations.ContainsKey);

    /// <summary>
    /// Awaited leaves out downloads that run only in the background, so their trouble isn't
    /// reported here.
    /// </summary>
    public bool IsCutOff() => Awaited().Any(static download => download.IsCutOff);

    public bool IsOutdated() => Awaited().Any(static download => download.IsGone);

    public void TryAgain()
    {
        foreach (AssetBundleDownload download in Awaited())
            download.TryAgain();
    }

    /// <summary>The download progress shown on the loading screen.</summary>
    public void GetBytes(out ulong current, out ulong total)
    {
        current = total = 0;
        if (m_Sizes == null)
            return;
        foreach (string name in m_RequiredSet)
        {
            if (!m_DownloadOperations.TryGetValue(name, out AssetBundleDownload? download) || Shipped.IsBundleHeld(name))
                continue;
            total += download.ExpectedSize;
            current += download.Bytes;
        }

        // Finished downloads count on both sides: with 30 done and 20 of 50 received, the result
        // is 50 of 80.
        current += m_DownloadedBytes;
        total += m_DownloadedBytes;
    }

    public void GetWeightedProgress(out float progress, out float weight)
    {
        // Finished work counts on both sides: with weight 2 done, a download of weight 1 at half
        // and a handle of weight 1 at 0, progress is 2.5 of 4, so GetProgress gives 0.625.
        progress = weight = m_CompletedLoadingWeight;
        foreach (AssetBundleDownload load in Awaited())
        {
            weight += load.LoadingWeight;
            progress += load.Progress * load.LoadingWeight;
        }

        foreach (BaseBundleHandle handle in m_LoadOperations)
        {
            weight += handle.LoadingWeight;
            progress += handle.Progress * handle.LoadingWeight;
        }
    }

    /// <summary>From 0 to 1.</summary>
    public float GetProgress()
    {
        GetWeightedProgress(out float progress, out float weight);
        // With nothing to wait for, the work counts as complete; dividing 0 by 0 would give NaN.
        return weight < Util.EPSILON ? 1 : progress / weight;
    }

    /// <summary>The downloads that pending loads depend on.</summary>
    private IEnumerable<AssetBundleDownload> Awaited() => m_RequiredSet
        .Select(m_DownloadOperations.GetValueOrDefault)
        .Concat(m_LoadFromCacheOperations.Values)
        .Append(m_InitialDownload)
        .OfType<AssetBundleDownload>();

    private IEnumerable<string> WithDependencies(string name)
    {
        // The list is taken as it stands, without following the dependencies of its entries. An
        // unknown bundle is still returned by itself.
        if (m_Dependencies.TryGetValue(name, out string[]? needs))
            return needs.Prepend(name);
        Log.Error($"Could not find dependencies for asset bundle {name}");
        return [name];
    }

    private void MarkRequired(string name)
    {
        // Add comes second, so a bundle without a download isn't put into the set, and a repeated
        // request ends here without another TryAgain or queue entry.
        if (!m_DownloadOperations.TryGetValue(name, out AssetBundleDownload? download) || !m_RequiredSet.Add(name))
            return;
        // Its failures in the background would show the network error at once.
        download.TryAgain();
        // One already started in the background keeps its slot and simply counts as required from
        // now on.
        if (!download.Started)
            m_RequiredDownloads.Enqueue(name);
    }

    private void RegisterDownloads(BundleManifest manifest)
    {
        foreach (string name in manifest.Names)
        {
            string url = GetAssetBundleURL(name);
            string hash = manifest.Hash(name);
            if (m_LoadedAssetBundles.ContainsKey(name) || BundleCache.Has(hash))
                continue;
            ulong size = GetBundleSize(name);
            m_DownloadOperations[name] = new AssetBundleDownload(name, url, hash, size);
            TotalDownloadSize += size;
        }
    }

    private void UpdateDownloads()
    {
        for (int slot = 0; slot < MAX_DOWNLOADS; slot++)
        {
            UpdateDownload(slot);
            // The order of the tests matters: FindDownload takes a name out of its queue, so it
            // may be asked only for a free slot within the count, or the name would be lost.
            if (m_DownloadSlots[slot] != null || slot >= m_DownloadSlotCount || FindDownload(slot) is not ({ } next, var label))
                continue;
            next.StartDownload();
            m_DownloadSlots[slot] = next;
            // DescribeSlots needs the slot filled, so this comes before the second UpdateDownload,
            // which empties it if the download finishes at once.
            Info($"Starting {label} download {next.URL} {next.ExpectedSize} ({UIUtil.BytesToString(next.ExpectedSize)})\n{DescribeSlots(slot)}");
            UpdateDownload(slot);
        }
    }

    private void UpdateDownload(int slot)
    {
        if (m_DownloadSlots[slot] is not { } download)
            return;
        download.Update();
        if (!download.IsDone)
            return;
        // A download leaves its slot even if its bundle was rejected, so a failure can't block the
        // slot.
        ProcessFinishedDownload(download);
        m_DownloadOperations.Remove(download.Name);
        m_DownloadSlots[slot] = null;
    }

    private (AssetBundleDownload? Download, string Label) FindDownload(int slot)
    {
        if (TakeUnstarted(m_RequiredDownloads) is { } required)
            return (required, "required");
        // Only the last slot in use works ahead, slot 3 of 4, so the others stay free for required
        // bundles. A background download already running isn't stopped when required ones appear.
        bool mayWorkAhead = IsInitialized
            && m_AllowBackgroundDownloading
            && slot == m_DownloadSlotCount - 1
            && !ABMs.IsDownloadingRequiredBundles();
        // The default has a null Download, which UpdateDownloads takes as nothing to start.
        if (!mayWorkAhead)
            return default;
        if (TakeUnstarted(m_QueuedDownloads) is { } queued)
            return (queued, "queue");

        // A download opens its bundle, which it can't while the shipped copy is open.
        return m_AutomaticBundleDownloadingAllowed && m_DownloadOperations.Count > 0 && App.Reachability == Reachability.LocalNetwork
            ? (m_DownloadOperations.Values.FirstOrDefault(static download => !download.Started && !Shipped.IsBundleHeld(download.Name)), "random")
            : default;
    }

    private AssetBundleDownload? TakeUnstarted(Queue<string> names)
    {
        // Drops names that finished or were started meanwhile: a queued bundle that became
        // required starts from the other queue, and its old entry is discarded here.
        while (names.TryDequeue(out string? name))
        {
            if (m_DownloadOperations.TryGetValue(name, out AssetBundleDownload? download) && !download.Started)
                return download;
        }

        return null;
    }

    private void ProcessFinishedDownload(AssetBundleDownload download)
    {
        if (download.Bundle == null || m_LoadedAssetBundles.ContainsKey(download.Name))
        {
            Log.Error($"{Name}.ProcessFinishedOperation() {download.Name}{(download.Bundle == null ? " asset bundle is null" : " is already loaded")}");
            return;
        }

        bool isRequired = m_RequiredSet.Contains(download.Name);
        if (download.RequiresDownload)
            ReportDownload(download, isRequired);
        // Adds the expected size, as GetBytes does for running downloads, so the total doesn't
        // jump when one finishes.
        if (isRequired && download.RequiresDownload)
            m_DownloadedBytes += download.ExpectedSize;
        // The finished download drops out of Awaited, so its weight moves here; otherwise the
        // progress would fall back.
        if (isRequired || !download.RequiresDownload)
            m_CompletedLoadingWeight += download.LoadingWeight;
        m_LoadedAssetBundles[download.Name] = new LoadedAssetBundle(download.Bundle);
    }

    private void ReportDownload(AssetBundleDownload download, bool isRequired)
    {
        string kind = isRequired ? "Required download" : "Download";
        Info($"{kind} complete {download.Name} {download.Bytes} ({UIUtil.BytesToString(download.Bytes)}) {download.Timer:F2}s");
        // No bytes arrive if the bundle has reached the cache by another way since the set-up.
        if (download.Bytes != 0 && download.ExpectedSize != 0 && download.Bytes != download.ExpectedSize)
            Log.Warning($"{Name}.ProcessFinishedOperation() {download.Name} download size {download.Bytes} is not expected size {download.ExpectedSize}");
    }

    private void ResetDownloads()
    {
        m_RequiredSet.Clear();
        m_RequiredDownloads.Clear();
        m_QueuedDownloads.Clear();
        // Slots are filled from this dictionary, so aborting its values reaches the running
        // downloads too; it must happen before Clear.
        foreach (AssetBundleDownload download in m_DownloadOperations.Values)
            download.Abort();
        m_DownloadOperations.Clear();
        Array.Clear(m_DownloadSlots);
    }
}
