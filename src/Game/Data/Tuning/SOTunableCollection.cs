namespace Ironvale.Game;

/// <summary>All behaviours of a template: shared lists first, then its own. Each unit gets copies of those that apply to it.</summary>
public sealed class SOTunableCollection<T> where T : DataAsset, ITunedCopy
{
    private readonly List<T> m_Instances = [];

    [Authored] private List<SOTunableList<T>> m_SharedLists = [];

    [Authored] private List<TunableList<T>> m_LocalLists = [];

    private bool m_IsInstantiated;

    /// <summary>The unit's copies; empty before <see cref="Instantiate"/>.</summary>
    public IReadOnlyList<T> Instances => m_Instances;

    /// <summary>All shared originals, whether they apply or not; for inspection before a unit exists.</summary>
    public IEnumerable<T> References => Lists.SelectMany(static list => list.References);

    private IEnumerable<TunableList<T>> Lists => m_SharedLists.Select(static shared => shared.List).Concat(m_LocalLists);

    /// <summary>Only the first call makes copies.</summary>
    public void Instantiate(TunableHandle handle)
    {
        if (m_IsInstantiated)
            return;
        m_IsInstantiated = true;
        foreach (TunableList<T> list in Lists)
        {
            if (list.IsValid(handle))
                list.Instantiate(handle, m_Instances);
        }
    }
}
