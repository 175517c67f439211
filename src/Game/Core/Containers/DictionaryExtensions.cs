namespace Ironvale.Game;

/// <summary>Merging of maps.</summary>
public static class DictionaryExtensions
{
    /// <summary>A new map with the entries of all; where a key stands in several, the last one counts.</summary>
    public static TMap MergeLeft<TMap, TKey, TValue>(this TMap me, params ReadOnlySpan<IDictionary<TKey, TValue>> others)
        where TMap : IDictionary<TKey, TValue>, new()
    {
        var merged = new TMap();
        foreach ((TKey key, TValue value) in me)
            merged[key] = value;
        foreach (IDictionary<TKey, TValue> other in others)
        {
            foreach ((TKey key, TValue value) in other)
                merged[key] = value;
        }

        return merged;
    }
}
