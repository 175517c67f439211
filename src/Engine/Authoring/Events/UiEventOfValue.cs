namespace Ironvale.Engine;

/// <summary>As <see cref="UiEvent"/>, with the control's new value.</summary>
public sealed class UiEvent<T> : BoundEvent
{
    private Action<T>[] m_Listeners = [];

    public void Add(Action<T> listener) => m_Listeners = [.. m_Listeners, listener];

    public void Remove(Action<T> listener) => m_Listeners = [.. m_Listeners.Where(known => known != listener)];

    /// <summary>Takes all listeners away that code added.</summary>
    public void Clear() => m_Listeners = [];

    /// <summary>A bound method gets the value when the template gives it no argument of its own.</summary>
    public void Raise(T value)
    {
        RaiseCalls(value);
        foreach (Action<T> listener in m_Listeners)
            Guard.Call((listener, value), static call => call.listener(call.value));
    }
}
