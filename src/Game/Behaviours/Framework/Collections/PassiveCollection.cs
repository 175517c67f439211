namespace Ironvale.Game;

/// <summary>Several passive lists read as one.</summary>
public sealed class PassiveCollection
{
    [Authored] private List<PassiveList> m_PassiveLists = [];

    private List<Passive2>? m_FlatList;

    public int Count => FlatList.Count;

    private List<Passive2> FlatList => m_FlatList ??= [.. m_PassiveLists.SelectMany(static list => list.References)];

    public Passive2 this[int index] => FlatList[index];
}
