namespace Ironvale.Game;

/// <summary>Behaviours that belong together, often those of one ability.</summary>
public class TunableList<T> where T : DataAsset, ITunedCopy
{
    /// <summary>Core name of the ability or spell under whose name the copies run; empty for the unit's own.</summary>
    [Authored] private DataID m_TunableName = new();

    /// <summary>If null, the list always applies.</summary>
    [Authored] private ProcessRequirement? m_Requirement;

    [Authored] private List<T?> m_References = [];

    /// <summary>The shared assets; for inspection only.</summary>
    public IReadOnlyList<T?> References => m_References;

    public int Count => m_References.Count;

    public bool IsValid(TunableHandle handle) => !m_Requirement.Exists() || m_Requirement.Evaluate(handle);

    /// <summary>A tuned copy of one behaviour; null for an empty reference.</summary>
    public T? Instatiate(int index, TunableHandle handle) => Relabel(handle).Instantiate(m_References[index]);

    /// <summary>Appends a tuned copy of each behaviour, and null for an empty reference.</summary>
    internal void Instantiate(TunableHandle handle, List<T?> copies)
    {
        TunableHandle label = Relabel(handle);
        foreach (T? shared in m_References)
            copies.Add(label.Instantiate(shared));
    }

    private TunableHandle Relabel(TunableHandle handle) => m_TunableName.IsValid ? handle.Override(DBManager.Tables, m_TunableName.ID) : handle;
}
