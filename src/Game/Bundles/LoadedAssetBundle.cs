/*
 * Wraps a bundle and remembers the asynchronous loads begun through it. LoadAsync records each
 * request, and CanUnload drops the finished ones and tells whether any remain. Unload doesn't
 * check this itself, so ask CanUnload first.
 */
namespace Ironvale.Game;

/// <summary>A loaded bundle and its pending asset loads.</summary>
public sealed class LoadedAssetBundle(AssetBundle bundle)
{
    private readonly List<IPending> m_RequestList = [];

    public AssetBundle Bundle => bundle;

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
        // A failed request isn't recorded, so it can't hold up unloading.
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

    public bool CanUnload()
    {
        // Finished requests leave the list only here: of three with two done, one remains and the
        // answer is false.
        m_RequestList.RemoveAll(static request => request.Done);
        return m_RequestList.Count == 0;
    }

    /// <summary>Also destroys all assets loaded from it.</summary>
    public void Unload() => bundle.Unload(keepObjects: false);
}
