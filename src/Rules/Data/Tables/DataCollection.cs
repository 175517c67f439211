namespace Ironvale.Rules;

/// <summary>The rows that share a key, in sheet order.</summary>
public sealed class DataCollection<TRow>
{
    private readonly List<TRow> m_List = [];

    public TRow this[int index] => m_List[index];

    public int GetLength() => m_List.Count;

    public List<TRow>.Enumerator GetEnumerator() => m_List.GetEnumerator();

    /// <summary>For LINQ queries; enumerating the collection itself doesn't allocate.</summary>
    public IReadOnlyList<TRow> Rows => m_List;

    public override string ToString() => $"[{string.Concat(m_List.Select(static row => $"{{{row}}},"))}]\n";

    internal void Add(TRow row) => m_List.Add(row);
}
