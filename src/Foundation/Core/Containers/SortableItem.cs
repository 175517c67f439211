namespace Ironvale.Game;

/// <summary>A value with the key it is sorted by.</summary>
public readonly struct SortableItem<TKey, TValue>(TKey comparable, TValue value) : IComparable, IComparable<SortableItem<TKey, TValue>>
    where TKey : IComparable<TKey>
{
    private readonly TKey m_Comparable = comparable;
    private readonly TValue m_Value = value;

    public TValue GetValue() => m_Value;

    public int CompareTo(SortableItem<TKey, TValue> other) => m_Comparable.CompareTo(other.m_Comparable);

    /// <summary>Objects of other types compare as equal.</summary>
    public int CompareTo(object? other) => other is SortableItem<TKey, TValue> item ? CompareTo(item) : 0;
}
