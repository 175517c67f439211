namespace Ironvale.Engine;

/// <summary>Something that happened to a control. Templates bind methods to it, code adds listeners.</summary>
public sealed class UiEvent : BoundEvent
{
    // Replaced at each change, so that listeners may come and go while the event is raised.
    private Action[] m_Listeners = [];

    public void Add(Action listener) => m_Listeners = [.. m_Listeners, listener];

    public void Remove(Action listener) => m_Listeners = [.. m_Listeners.Where(known => known != listener)];

    /// <summary>Takes all listeners away that code added.</summary>
    public void Clear() => m_Listeners = [];

    public void Raise()
    {
        RaiseCalls(null);
        foreach (Action listener in m_Listeners)
            Guard.Call(listener, static l => l());
    }
}
