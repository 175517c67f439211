using System.Collections;

namespace Ironvale.Game;

/// <summary>A list whose slots never move: removing empties a slot, adding fills the first empty one.</summary>
public class RefList<T>(int capacity = 0) : IEnumerable<T?>
    where T : class
{
    private readonly List<T?> m_List = new(capacity);

    /// <summary>All slots, empty ones included.</summary>
    public int Count => m_List.Count;

    public T? this[int index]
    {
        get => m_List[index];
        set => m_List[index] = value;
    }

    public void Add(T item)
    {
        int free = m_List.IndexOf(null);
        if (free < 0)
            m_List.Add(item);
        else
            m_List[free] = item;
    }

    /// <summary>An index out of range is ignored.</summary>
    public void RemoveAt(int index)
    {
        if (index >= 0 && index < Count)
            m_List[index] = null;
    }

    public void Clear() => m_List.Clear();

    public T? GetAt(int index) => index >= 0 && index < Count ? m_List[index] : null;

    public List<T?>.Enumerator GetEnumerator() => m_List.GetEnumerator();

    IEnumerator<T?> IEnumerable<T?>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
