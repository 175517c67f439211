namespace Ironvale.Engine;

/// <summary>A <see cref="UiEvent"/> that carries the control's new value.</summary>
public sealed class UiEvent<T> : BoundEvent
{
    private Action<T>[] m_Listeners = [];

    public void Add(Action<T> listener) => m_Listeners = [.. m_Listeners, listener];

    public void Remove(Action<T> listener) => m_Listeners = [.. m_Listeners.Where(known => known != listener)];

    /// <summary>A bound method receives the value unless the template specifies an argument.</summary>
    public void Raise(T value)
    {
        RaiseCalls(value);
        foreach (Action<T> listener in m_Listeners)
            Guard.Call((listener, value), static call => call.listener(call.value));
    }
}
