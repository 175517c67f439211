namespace Ironvale.Game;

/// <summary>Sprite loads by key. The first load for a key is kept, even if the sprite doesn't exist.</summary>
internal sealed class SpriteTable<TKey> : Dictionary<TKey, BundleAssetHandle<Sprite>?>
    where TKey : notnull
{
    /// <summary>True if no sprite is still being loaded.</summary>
    public bool IsDone => Values.All(static handle => handle?.IsDone() != false);

    /// <summary>Loads the sprite from whichever bundle contains it.</summary>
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
