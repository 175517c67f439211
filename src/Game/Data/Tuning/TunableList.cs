namespace Ironvale.Game;

/// <summary>Behaviours that belong together, often those of one ability.</summary>
public sealed class TunableList<T> where T : DataAsset, ITunedCopy
{
    /// <summary>Core name of the ability or spell under whose name the copies run; empty for the unit's own.</summary>
    [Authored] private string m_TunableName = "";

    /// <summary>If null, the list always applies.</summary>
    [Authored] private ProcessRequirement? m_Requirement;

    [Authored] private List<T> m_References = [];

    /// <summary>The shared originals; don't modify them.</summary>
    public IReadOnlyList<T> References => m_References;

    public bool IsValid(TunableHandle handle) => !m_Requirement.Exists() || m_Requirement.Evaluate(handle);

    /// <summary>Adds a copy of each behaviour.</summary>
    internal void Instantiate(TunableHandle handle, List<T> copies)
    {
        TunableHandle label = m_TunableName.Length == 0 ? handle : handle.Override(DBManager.Tables, NameId.Of(m_TunableName));
        foreach (T shared in m_References)
        {
            if (label.Instantiate(shared) is { } copy)
                copies.Add(copy);
        }
    }
}
