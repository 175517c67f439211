namespace Ironvale.Engine;

/// <summary>Base class of control events; holds the calls that a template binds to them.</summary>
public abstract class BoundEvent
{
    [Authored]
    private List<BoundCall> m_Calls = [];

    /// <summary>Invoked in order, before the listeners added from code.</summary>
    public IReadOnlyList<BoundCall> Calls => m_Calls;

    internal void Bind(BoundCall call) => m_Calls.Add(call);

    private protected void RaiseCalls(object? value)
    {
        for (int i = 0; i < m_Calls.Count; i++)
            m_Calls[i].Raise(value);
    }
}
