namespace Ironvale.Game;

/// <summary>Several shared lists read as one.</summary>
/// <remarks>Unused: no asset refers to others in this way.</remarks>
public abstract class SOCollection<TList, T>
    where TList : SOList<T>
    where T : DataAsset
{
    [Authored] private List<TList> m_PassiveLists = [];
    private List<T>? m_FlatList;

    public int Count => FlatList.Count;

    private List<T> FlatList => m_FlatList ??= [.. m_PassiveLists.SelectMany(static list => list.References)];

    public T this[int index] => FlatList[index];
}
