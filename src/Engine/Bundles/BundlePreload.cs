namespace Ironvale.Engine;

/// <summary>Opens cached bundles before they are requested, and decodes their scenes and what else will be needed.</summary>
public static class BundlePreload
{
    private static readonly Dictionary<string, Task<AssetBundle?>> s_Opening = [];

    static BundlePreload() => Host.OnReset(s_Opening.Clear);

    /// <param name="hashes">The versions of the bundles; those that are no longer cached are skipped.</param>
    /// <param name="assets">The names of assets that will be needed.</param>
    public static void Begin(IEnumerable<string> hashes, HashSet<string> assets)
    {
        Task.Run(() => Resources.Open()?.DecodeTemplates(assets));
        foreach (string hash in hashes)
            s_Opening.TryAdd(hash, Host.RunInBackground(() => Open(hash, assets)));
    }

    /// <summary>Closes the bundles that were not requested after all.</summary>
    public static void End()
    {
        foreach (Task<AssetBundle?> opening in s_Opening.Values)
            BackgroundWork.Track(opening, () => World.DestroyNow(opening.IsCompletedSuccessfully ? opening.Result : null));
        s_Opening.Clear();
    }

    /// <summary>Opens a bundle, which is quick if that has begun before. The result is null if it isn't cached.</summary>
    internal static Task<AssetBundle?> Take(string hash) =>
        s_Opening.Remove(hash, out Task<AssetBundle?>? opening) ? opening : Task.Run(() => Open(hash, null));

    private static AssetBundle? Open(string hash, HashSet<string>? assets)
    {
        AssetBundle? bundle = BundleCache.Open(hash) is { } file ? AssetBundle.Read(file) : null;
        if (assets != null)
            bundle?.DecodeScenes(assets);
        return bundle;
    }
}
