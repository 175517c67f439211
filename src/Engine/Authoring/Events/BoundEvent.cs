namespace Ironvale.Engine;

/// <summary>What all events of controls have in common: the calls that their template binds to them.</summary>
public abstract class BoundEvent
{
    [Authored]
    private List<BoundCall> m_Calls = [];

    /// <summary>In order; they come before the listeners that code adds.</summary>
    public IReadOnlyList<BoundCall> Calls => m_Calls;

    internal void Bind(BoundCall call) => m_Calls.Add(call);

    private protected void RaiseCalls(object? value)
    {
        for (int i = 0; i < m_Calls.Count; i++)
            m_Calls[i].Raise(value);
    }
}
