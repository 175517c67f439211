/*
 * Keeps track of which ranges are taken, while the array itself is up to the caller. Allocate uses
 * the first gap that is long enough and otherwise moves End up.
 */
namespace Ironvale.Engine;

/// <summary>A free-list allocator for ranges of an array.</summary>
internal sealed class PoolRanges
{
    /// <summary>
    /// Sorted by From, which lets Free find both neighbours around one position.
    /// </summary>
    private readonly List<(int From, int Length)> m_Free = [];

    /// <summary>The end of the used part of the array.</summary>
    public int End { get; private set; }

    public int Allocate(int length)
    {
        for (int i = 0; i < m_Free.Count; i++)
        {
            (int from, int free) = m_Free[i];
            if (free < length)
                continue;
            if (free == length)
                m_Free.RemoveAt(i);
            else
                m_Free[i] = (from + length, free - length);
            return from;
        }

        int end = End;
        End += length;
        return end;
    }

    /// <summary>Merges adjacent free ranges; one at the end lowers <see cref="End"/>.</summary>
    public void Free(int from, int length)
    {
        int at = 0;
        while (at < m_Free.Count && m_Free[at].From < from)
            at++;
        // With (0, 10) and (20, 5) free and End at 30, freeing 10 to 20 first joins the later
        // range, giving (10, 15), then the earlier one, giving (0, 25).
        if (at < m_Free.Count && from + length == m_Free[at].From)
        {
            length += m_Free[at].Length;
            m_Free.RemoveAt(at);
        }

        if (at > 0 && m_Free[at - 1].From + m_Free[at - 1].Length == from)
        {
            at--;
            from = m_Free[at].From;
            length = m_Free[at].Length + length;
            m_Free.RemoveAt(at);
        }

        if (from + length == End)
            End = from;
        else
            m_Free.Insert(at, (from, length));
    }

    public void Clear()
    {
        m_Free.Clear();
        End = 0;
    }
}
