/*
 * Keeps rows without keys or duplicate checks, in loading order.
 */
namespace Ironvale.Rules;

/// <summary>A table of rows accessed by index.</summary>
public abstract class DataList<TRow> : RowTable<TRow> where TRow : class, new()
{
    private readonly List<TRow> m_Data = [];

    public int Count => m_Data.Count;

    public TRow? Get(int index)
    {
        if (index >= 0 && index < m_Data.Count)
            return m_Data[index];

        Tables.LogError($"{GetType().Name}[] Index {index} out of range");
        return null;
    }

    public List<TRow> GetValues() => m_Data;

    /// <summary>
    /// Indexes run on across sheets: after a sheet of 3 rows, the next one starts at 3.
    /// </summary>
    protected override void OnLoadSheet(List<TRow> rows) => m_Data.AddRange(rows);
}
