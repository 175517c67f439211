using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Server;

/// <summary>
/// A queue that serves its clients in turn. Whatever one of them asks for, the others wait for no more than one of its items.
/// </summary>
internal sealed class FairQueue<T>
{
    private readonly Dictionary<object, Queue<T>> m_Items = [];
    private readonly Queue<object> m_Turns = [];
    private bool m_IsClosed;

    /// <summary>Returns false once the queue is closed.</summary>
    public bool TryAdd(object client, T item)
    {
        lock (m_Turns)
        {
            if (m_IsClosed)
                return false;
            if (!m_Items.TryGetValue(client, out Queue<T>? own))
            {
                m_Items.Add(client, own = []);
                m_Turns.Enqueue(client);
            }

            own.Enqueue(item);
            Monitor.Pulse(m_Turns);
            return true;
        }
    }

    /// <summary>Waits for an item; returns false once the queue is closed and empty.</summary>
    public bool Take([MaybeNullWhen(false)] out T item)
    {
        lock (m_Turns)
        {
            while (m_Turns.Count == 0 && !m_IsClosed)
                Monitor.Wait(m_Turns);
            return TryTake(out item);
        }
    }

    public bool TryTake([MaybeNullWhen(false)] out T item)
    {
        lock (m_Turns)
        {
            item = default;
            if (!m_Turns.TryDequeue(out object? client))
                return false;

            Queue<T> own = m_Items[client];
            item = own.Dequeue();
            if (own.Count > 0)
                m_Turns.Enqueue(client);
            else
                m_Items.Remove(client);
            return true;
        }
    }

    public void Close()
    {
        lock (m_Turns)
        {
            m_IsClosed = true;
            Monitor.PulseAll(m_Turns);
        }
    }
}
