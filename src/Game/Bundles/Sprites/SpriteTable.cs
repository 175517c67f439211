namespace Ironvale.Game;

/// <summary>Pictures on their way, by key. A key keeps its first picture, and keeps none when the content has none.</summary>
internal sealed class SpriteTable<TKey> : Dictionary<TKey, BundleAssetHandle<Sprite>?>
    where TKey : notnull
{
    /// <summary>From wherever the content has it.</summary>
    public void Load(TKey key, string asset, string fallback = "")
    {
        if (!ContainsKey(key))
            Add(key, BraskABM.Instance.LoadAssetAsyncFromCatalog<Sprite>(asset, fallback));
    }

    public void LoadFrom(string bundle, TKey key, string asset, string fallback = "")
    {
        if (!ContainsKey(key))
            Add(key, BraskABM.Instance.LoadAssetAsync<Sprite>(bundle, asset, fallback));
    }
}
