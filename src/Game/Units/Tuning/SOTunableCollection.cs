namespace Ironvale.Game;

/// <summary>All behaviours of a template: shared lists first, then its own. Each unit gets copies of those that apply to it.</summary>
public class SOTunableCollection<TList, T>
    where TList : TunableList<T>, new()
    where T : DataAsset, ITunedCopy
{
    [Authored] private List<SOTunableList<TList, T>> m_SharedLists = [];
    [Authored] private List<TList> m_LocalLists = [];

    private List<T?>? m_Instances;

    /// <summary>The number of copies; 0 before <see cref="Instantiate"/>.</summary>
    public int Count => m_Instances?.Count ?? 0;

    /// <summary>The shared assets, whether their list applies or not; for inspection before any unit exists.</summary>
    public IEnumerable<T> References => Lists.SelectMany(static list => list.References).OfType<T>();

    private IEnumerable<TList> Lists => m_SharedLists.Select(static shared => shared.List).Concat(m_LocalLists);

    /// <summary>Null for an empty reference, which keeps its slot so that later indexes do not shift.</summary>
    public T? this[int index] => m_Instances?[index];

    /// <summary>Only the first call makes copies.</summary>
    public void Instantiate(TunableHandle handle)
    {
        if (m_Instances != null)
            return;
        m_Instances = [];
        foreach (TList list in Lists)
        {
            if (list.IsValid(handle))
                list.Instantiate(handle, m_Instances);
        }
    }
}
