namespace Ironvale.Game;

/// <summary>A loaded bundle and its pending asset loads.</summary>
public sealed class LoadedAssetBundle(AssetBundle bundle)
{
    private readonly List<IPending> m_RequestList = [];

    public AssetBundle Bundle => bundle;

    public string Name => bundle.Name;

    public T? Load<T>(string assetName)
        where T : EngineObject
    {
        if (assetName.Length > 0)
            return bundle.Load<T>(assetName);
        Log.Error($"ABM.LoadedAssetBundle.Load() Null or empty asset name requested from bundle {bundle.Name}");
        return null;
    }

    /// <summary>Returns null if the bundle doesn't contain the asset.</summary>
    public AssetLoad<T>? LoadAsync<T>(string assetName)
        where T : EngineObject
    {
        AssetLoad<T>? request = bundle.LoadAsync<T>(assetName);
        if (request == null)
            Log.Error($"ABM.LoadedAssetBundle.LoadAsync() {bundle.Name} did not contain asset \"{assetName}\" of type {typeof(T).Name}");
        else
            m_RequestList.Add(request);
        return request;
    }

    public List<T> LoadAll<T>()
        where T : EngineObject =>
        bundle.LoadAll<T>();

    public IReadOnlyList<EngineObject> LoadAssetWithSubAssets(string assetName) => bundle.LoadWithParts(assetName);

    /// <summary>Null if the record is missing or unreadable.</summary>
    public T? Deserialize<T>(string assetName)
        where T : class =>
        Load<RawAsset>(assetName) is { } asset ? AssetBundleUtil.Deserialize<T>(asset) : null;

    /// <summary>The assets that have been loaded so far.</summary>
    public IEnumerable<EngineObject> GetObjects() => bundle.CreatedAssets;

    public bool CanUnload()
    {
        m_RequestList.RemoveAll(static request => request.Done);
        return m_RequestList.Count == 0;
    }

    /// <summary>Also destroys all assets loaded from it.</summary>
    public void Unload()
    {
        if (CanUnload())
            bundle.Unload(keepObjects: false);
        else
            Log.Error($"ABM.LoadedAssetBundle.Unload() {Name} cannot unload bundle while unpacking assets, need to check CanUnload() first");
    }
}
