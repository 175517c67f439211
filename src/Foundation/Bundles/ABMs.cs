/*
 * Keeps the bundle managers in one static list and answers questions about them as a group. Create
 * adds a manager to the list, after which it still has to be given a location through its own
 * Initialize. Status queries combine the managers' answers with any, all or a sum, while commands
 * are passed to each manager in turn. With an empty list the loading queries return false, but
 * Initialized returns true and GetProgress returns 1.
 */
namespace Ironvale.Game;

/// <summary>The registry of all bundle managers, and operations on all of them.</summary>
public static class ABMs
{
    private static readonly List<ABM> s_ManagerList = [];

    /// <summary>
    /// Static state isn't tied to a scene, so the list is registered to be emptied when the host
    /// resets.
    /// </summary>
    static ABMs() => Host.OnReset(s_ManagerList.Clear);

    /// <summary>
    /// Names identify managers, so a second call with the same name logs an error and returns the
    /// existing manager instead of adding another.
    /// </summary>
    public static ABM Create(string name)
    {
        if (Exists(name))
        {
            Log.Error($"AMBs.Create() Manager {name} alread exists");
            return Get(name)!;
        }

        SceneObject home = World.Create(name);
        // The manager has to outlive the scene it was created in, since bundles and downloads
        // continue across scene changes.
        home.KeepAcrossScenes();
        ABM manager = home.Add<ABM>();
        s_ManagerList.Add(manager);
        Log.Info($"ABMs.Create() Manager {name}");
        return manager;
    }

    public static bool Exists(string name) => s_ManagerList.Exists(manager => manager.Name == name);

    /// <summary>
    /// Logs an error when the name is unknown; use Exists for a check that may fail.
    /// </summary>
    public static ABM? Get(string name)
    {
        ABM? manager = s_ManagerList.Find(manager => manager.Name == name);
        if (manager == null)
            Log.Error($"ABM.Get() Invalid manager {name}");
        return manager;
    }

    /// <summary>
    /// Check that this is above zero before using Get with an index: on an empty list the upper
    /// bound is -1, and Math.Clamp throws if it lies below the lower bound.
    /// </summary>
    public static int GetManagerCount() => s_ManagerList.Count;

    /// <summary>In the order of creation; the index is clamped.</summary>
    public static ABM Get(int index) => s_ManagerList[Math.Clamp(index, 0, s_ManagerList.Count - 1)];

    public static IEnumerable<string> GetManagerNames() => s_ManagerList.Select(static manager => manager.Name);

    public static string BuildDebugString() => string.Concat(s_ManagerList.Select(static manager => $"{manager.Name}\n{manager.GetDebugString()}\n\n\n\n"));

    /// <summary>
    /// One manager still initializing makes this false.
    /// </summary>
    public static bool Initialized() => s_ManagerList.TrueForAll(static manager => manager.IsInitialized);

    public static bool IsLoading() => s_ManagerList.Exists(static manager => manager.IsLoading);

    /// <summary>Descriptions of the pending loads.</summary>
    public static IEnumerable<string> Loading() => s_ManagerList.SelectMany(static manager => manager.Loading);

    /// <summary>The versions of all loaded bundles.</summary>
    public static IEnumerable<string> LoadedHashes() => s_ManagerList.SelectMany(static manager => manager.LoadedHashes);

    public static bool IsDownloadingRequiredBundles() => s_ManagerList.Exists(static manager => manager.IsDownloadingRequiredBundles());

    /// <summary>True if a required download keeps failing.</summary>
    public static bool IsCutOff() => s_ManagerList.Exists(static manager => manager.IsCutOff());

    /// <summary>True if the server no longer has a required bundle.</summary>
    public static bool IsOutdated() => s_ManagerList.Exists(static manager => manager.IsOutdated());

    /// <summary>Retries failed downloads immediately.</summary>
    public static void TryAgain() => s_ManagerList.ForEach(static manager => manager.TryAgain());

    /// <summary>
    /// Adds up the pairs: managers at 10 of 40 and 30 of 60 bytes give 40 of 100.
    /// </summary>
    public static void GetBytes(out ulong current, out ulong total)
    {
        current = total = 0;
        foreach (ABM manager in s_ManagerList)
        {
            manager.GetBytes(out ulong managerCurrent, out ulong managerTotal);
            current += managerCurrent;
            total += managerTotal;
        }
    }

    public static ulong GetTotalSize() => Sum(static manager => manager.TotalSize);

    public static ulong GetTotalDownloadSize() => Sum(static manager => manager.TotalDownloadSize);

    /// <summary>
    /// Each manager reports progress already multiplied by its weight, so the sums can be divided
    /// directly. Progress 2 of weight 4 and 6 of weight 6 give 8 / 10 = 0.8, not the plain average
    /// of 0.75.
    /// </summary>
    public static float GetProgress()
    {
        float progress = 0, weight = 0;
        foreach (ABM manager in s_ManagerList)
        {
            manager.GetWeightedProgress(out float managerProgress, out float managerWeight);
            progress += managerProgress;
            weight += managerWeight;
        }

        // No weight means nothing to load, which counts as complete and also avoids dividing by
        // zero.
        return weight < Util.EPSILON ? 1 : progress / weight;
    }

    public static bool IsBundleLoaded(string name) => GetLoadedBundle(name) != null;

    /// <summary>
    /// Searches in order of creation and stops at the first manager that has the bundle with its
    /// dependencies loaded; null if there is none.
    /// </summary>
    public static AssetBundle? GetLoadedBundle(string name) =>
        s_ManagerList.Select(manager => manager.GetLoadedAssetBundle(name)?.Bundle).FirstOrDefault(static bundle => bundle != null);

    /// <summary>
    /// Reaches only managers that exist now. Create doesn't apply the setting to later ones, so
    /// call this after creating them; the same holds for SetAutomaticBundleDownloadingAllowed.
    /// </summary>
    public static void SetBackgroundDownloadingAllowed(bool allowed) => s_ManagerList.ForEach(manager => manager.SetBackgroundDownloadingAllowed(allowed));

    public static void SetAutomaticBundleDownloadingAllowed(bool allowed) =>
        s_ManagerList.ForEach(manager => manager.SetAutomaticBundleDownloadingAllowed(allowed));

    public static void DropLoads() => s_ManagerList.ForEach(static manager => manager.DropLoads());

    public static void Clear() => s_ManagerList.ForEach(static manager => manager.Clear());

    /// <summary>
    /// The managers stay registered, but each needs Initialize again before it can provide content.
    /// </summary>
    public static void Reset() => s_ManagerList.ForEach(static manager => manager.Reset());

    internal static void Forget() => s_ManagerList.Clear();

    /// <summary>
    /// Starts from 0UL so that the sum is computed in ulong and an empty list gives 0.
    /// </summary>
    private static ulong Sum(Func<ABM, ulong> size) => s_ManagerList.Aggregate(0UL, (sum, manager) => sum + size(manager));
}
