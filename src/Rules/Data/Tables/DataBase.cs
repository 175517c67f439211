using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Rules;

/// <summary>A table of rows with unique keys. The first row of a key wins, and sheet order is kept.</summary>
public abstract class DataBase<TRow, TKey> : RowTable<TRow>
    where TRow : class, IDataDictItem<TKey>, new()
    where TKey : notnull
{
    private readonly Dictionary<TKey, TRow> m_Data = [];
    private readonly List<TRow> m_Rows = [];

    public int Count => m_Rows.Count;

    /// <summary>Returns null if there is no such row. Accepts null, since keys from messages may be missing.</summary>
    public TRow? Get(TKey? key)
    {
        if (key is null)
            Tables.LogError("[Data] Get(): key is null");
        return TryGet(key, out TRow? row) ? row : null;
    }

    public bool TryGet(TKey? key, [NotNullWhen(true)] out TRow? row)
    {
        row = null;
        return key is not null && m_Data.TryGetValue(key, out row);
    }

    public bool Contains(TKey? key) => key is not null && m_Data.ContainsKey(key);

    /// <summary>All rows in sheet order.</summary>
    public List<TRow> GetValues() => m_Rows;

    protected override void OnLoadSheet(List<TRow> rows)
    {
        m_Data.EnsureCapacity(m_Data.Count + rows.Count);
        foreach (TRow row in rows)
        {
            TKey? key = row.GetID();
            if (key is null)
                Tables.LogError($"[Data Import] null key found on {GetType().Name}");
            else if (m_Data.TryAdd(key, row))
                m_Rows.Add(row);
            else
                Tables.LogError($"[Data Import] duplicate key {key} for sheet {GetType().Name}");
        }
    }
}
