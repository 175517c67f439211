/*
 * Runs one per-frame hook on behaviours in ascending order. Adding checks by reflection, cached
 * per type, whether the hook is overridden, and files an entry with the registration version of
 * that moment. Each call walks the entries, skips those whose version has since changed and
 * compacts the lists as it goes. Entries added meanwhile wait until the pass ends.
 */
using System.Reflection;
using System.Runtime.InteropServices;

namespace Ironvale.Engine;

/// <summary>
/// The behaviours that override one hook, sorted by order and then by the time they were enabled. Removed ones stay as stale entries until
/// the next call, so the list never shifts during iteration.
/// </summary>
internal sealed class HookList(Hooks hook, Action<Behaviour> call)
{
    private static readonly Dictionary<Type, Hooks> s_Overridden = [];

    private readonly SortedList<int, List<Entry>> m_ByOrder = [];
    private bool m_Iterating;
    private readonly List<Entry> m_Waiting = [];

    private readonly record struct Entry(Behaviour Behaviour, int Version)
    {
        public bool IsValid => Behaviour.RegistrationVersion == Version;
    }

    public void Add(Behaviour behaviour, int version)
    {
        if ((Overridden(behaviour.GetType()) & hook) == 0)
            return;
        var entry = new Entry(behaviour, version);
        // Inserting now could shift the orders being indexed or reallocate the list behind the
        // span in use.
        if (m_Iterating)
            m_Waiting.Add(entry);
        else
            Insert(entry);
    }

    public void Call()
    {
        m_Iterating = true;
        for (int i = 0; i < m_ByOrder.Count; i++)
            Call(m_ByOrder.Values[i]);
        m_Iterating = false;
        foreach (Entry entry in m_Waiting)
            Insert(entry);
        m_Waiting.Clear();
    }

    public void Clear()
    {
        m_ByOrder.Clear();
        m_Waiting.Clear();
    }

    private void Call(List<Entry> entries)
    {
        // Valid entries move down over stale ones: with A, stale B and C, C lands at index 1 and
        // the last one is cut.
        int kept = 0;
        Span<Entry> all = CollectionsMarshal.AsSpan(entries);
        foreach (Entry entry in all)
        {
            // Tested right before the call, so a behaviour disabled earlier in this pass is
            // skipped.
            if (!entry.IsValid)
                continue;
            all[kept++] = entry;
            try
            {
                call(entry.Behaviour);
            }
            catch (Exception problem)
            {
                Log.Exception(problem);
            }
        }

        entries.RemoveRange(kept, entries.Count - kept);
    }

    private void Insert(Entry entry)
    {
        // Read only here; a later change of order has no effect on this entry.
        int order = entry.Behaviour.Order;
        if (!m_ByOrder.TryGetValue(order, out List<Entry>? entries))
            m_ByOrder[order] = entries = [];
        entries.Add(entry);
    }

    private static Hooks Overridden(Type type)
    {
        if (!s_Overridden.TryGetValue(type, out Hooks hooks))
        {
            hooks = Flag(type, nameof(Behaviour.EachTick), Hooks.EachTick)
                | Flag(type, nameof(Behaviour.EachFrame), Hooks.EachFrame)
                | Flag(type, nameof(Behaviour.AfterFrame), Hooks.AfterFrame);
            s_Overridden[type] = hooks;
        }

        return hooks;
    }

    private static Hooks Flag(Type type, string name, Hooks flag)
    {
        const BindingFlags ANY = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;
        // The declaring type is that of the most derived override, so one inherited from an
        // intermediate class counts too.
        return type.GetMethod(name, ANY, [])!.DeclaringType == typeof(Behaviour) ? Hooks.None : flag;
    }
}
