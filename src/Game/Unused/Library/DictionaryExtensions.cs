namespace Ironvale.Game;

/// <summary>Merges dictionaries.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class DictionaryExtensions
{
    /// <summary>Returns a new dictionary with all entries; for duplicate keys the last one wins.</summary>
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
