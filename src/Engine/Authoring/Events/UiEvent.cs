namespace Ironvale.Engine;

/// <summary>An event of a control. Templates bind methods to it, code adds listeners.</summary>
public sealed class UiEvent : BoundEvent
{
    // Copy-on-write, so that listeners can be added and removed while the event is raised.
    private Action[] m_Listeners = [];

    public void Add(Action listener) => m_Listeners = [.. m_Listeners, listener];

    public void Remove(Action listener) => m_Listeners = [.. m_Listeners.Where(known => known != listener)];

    public void Raise()
    {
        RaiseCalls(null);
        foreach (Action listener in m_Listeners)
            Guard.Call(listener, static l => l());
    }
}
