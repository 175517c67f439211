namespace Ironvale.Game;

/// <summary>Finds the members of a squad without walking all units, by chaining their slots.</summary>
internal sealed class SquadIndex(List<Unit?> slots)
{
    private const int END = -1;

    private readonly Dictionary<int, int> m_FirstSlots = [];
    private int[] m_NextSlots = [];
    private bool m_IsValid;

    /// <summary>A unit has come, gone or joined a squad.</summary>
    public void Invalidate() => m_IsValid = false;

    /// <summary>Refills a list with the living members in slot order.</summary>
    public void Collect(int squadID, List<Unit> result)
    {
        if (!m_IsValid)
            Rebuild();
        result.Clear();
        for (int slot = m_FirstSlots.GetValueOrDefault(squadID, END); slot != END; slot = m_NextSlots[slot])
        {
            if (slots[slot] is { } member && !member.GetHealth().IsDead())
                result.Add(member);
        }
    }

    private void Rebuild()
    {
        if (m_NextSlots.Length < slots.Count)
            m_NextSlots = new int[slots.Capacity];
        m_FirstSlots.Clear();
        for (int slot = slots.Count - 1; slot >= 0; slot--)
        {
            if (slots[slot]?.GetSquad() is not (>= 0 and int squadID))
                continue;
            m_NextSlots[slot] = m_FirstSlots.GetValueOrDefault(squadID, END);
            m_FirstSlots[squadID] = slot;
        }

        m_IsValid = true;
    }
}
