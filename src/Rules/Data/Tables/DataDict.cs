namespace Ironvale.Rules;

/// <summary>An index for tables that build their own; the first row of a key wins.</summary>
public sealed class DataDict<TKey, TRow>(Action<string> logError) : Dictionary<TKey, TRow>
    where TKey : notnull
    where TRow : class, IDataDictItem<TKey>
{
    public void SafeAdd(TRow row)
    {
        if (!TryAdd(row.GetID(), row))
            logError($"DataDict() Duplicate item {row} with ID {row.GetID()}");
    }

    public void SafeAddRange(IEnumerable<TRow> rows)
    {
        foreach (TRow row in rows)
            SafeAdd(row);
    }

    public TRow? SafeGet(TKey key) => this.GetValueOrDefault(key);
}
