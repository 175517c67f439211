namespace Ironvale.Rules;

/// <summary>A table in which several rows share a key.</summary>
public class DataBaseWithCollection<TRow, TKey> : RowTable<TRow>
    where TRow : class, IDataDictItem<TKey>, new()
    where TKey : notnull
{
    private readonly Dictionary<TKey, DataCollection<TRow>> m_Collections = [];

    public DataCollection<TRow>? GetCollection(TKey? key) => key is null ? null : m_Collections.GetValueOrDefault(key);

    /// <summary>All collections, in the order in which their keys first appear.</summary>
    public Dictionary<TKey, DataCollection<TRow>> GetCollections() => m_Collections;

    protected override void OnLoadSheet(List<TRow> rows)
    {
        foreach (TRow row in rows)
        {
            if (!m_Collections.TryGetValue(row.GetID(), out DataCollection<TRow>? collection))
                m_Collections.Add(row.GetID(), collection = new DataCollection<TRow>());
            collection.Add(row);
        }
    }
}
