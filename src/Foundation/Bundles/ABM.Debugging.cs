/*
 * Renders the manager's bundles, handles, downloads and slots as one text. While debugging is on,
 * RecordDebugState adds that text and its time to two parallel lists whenever it differs from the
 * last one, keeping the newest 100. DescribeSlots serves the log line that UpdateDownloads writes
 * when a download starts.
 */
using System.Text;

namespace Ironvale.Game;

/// <summary>The manager's state as text, and a history of it, for finding out why a load hangs.</summary>
public sealed partial class ABM
{
    private const int MAX_DEBUG_STATES = 100;

    private readonly List<string> m_DebugStates = [];
    private readonly List<float> m_DebugTimeStamps = [];
    private bool m_Debugging;

    /// <summary>While it is on, each change of <see cref="GetDebugString"/> is recorded.</summary>
    public void SetDebugMode(bool debugging) => m_Debugging = debugging;

    /// <summary>Oldest first.</summary>
    public IReadOnlyList<string> GetDebugStates() => m_DebugStates;

    /// <summary>The real time of each state, in seconds since the start.</summary>
    public IReadOnlyList<float> GetDebugTimeStamps() => m_DebugTimeStamps;

    public string GetDebugString()
    {
        var text = new StringBuilder($"Download size: {UIUtil.BytesToString(TotalDownloadSize)}\n");
        Add("Unloading", m_UnloadingAssetBundles.Select(static bundle => $"{bundle.Name} can unload: {bundle.CanUnload()}"));
        Add("Loaded", m_LoadedAssetBundles.Select(entry =>
            $"{entry.Key} references: {m_References.GetValueOrDefault(entry.Key)?.Count ?? 0} "
            + $"persistent: {m_Persistent.Contains(entry.Key)} can unload: {entry.Value.CanUnload()}"));
        Add("Load handles", m_LoadOperations);
        Add("Required", m_RequiredSet);
        Add("Downloads", m_DownloadOperations.Values);
        // OfType leaves out the empty slots, so a position in this list isn't the slot number.
        Add("Download slots", m_DownloadSlots.OfType<object>());
        Add("Cache loads", m_LoadFromCacheOperations.Values);
        Add("Cache slots", m_CacheloadSlots.OfType<object>());
        return text.ToString();

        void Add(string title, IEnumerable<object> lines) => text.Append(title).Append(":\n").AppendJoin("", lines.Select(static line => $"  {line}\n"));
    }

    public string ReferencesToString() => string.Concat(m_References
        .Where(static entry => entry.Value.Count > 0)
        .Select(static entry => $"{entry.Key} - {string.Concat(entry.Value.Select(static handle => $"{handle}, "))}\n"));

    private void RecordDebugState()
    {
        // The text is built only while debugging is on; the var pattern matches anything and just
        // names it for use below. LastOrDefault gives null for an empty list, so the first state
        // is recorded.
        if (!m_Debugging || (GetDebugString() is var state && state == m_DebugStates.LastOrDefault()))
            return;
        if (m_DebugStates.Count == MAX_DEBUG_STATES)
        {
            // Both lists lose their oldest entry together, so an index means the same state in
            // each.
            m_DebugStates.RemoveAt(0);
            m_DebugTimeStamps.RemoveAt(0);
        }

        m_DebugStates.Add(state);
        m_DebugTimeStamps.Add((float)Time.RealNow);
    }

    /// <summary>The slot that was just filled is marked with asterisks.</summary>
    private string DescribeSlots(int newSlot) => string.Concat(m_DownloadSlots.Select((download, slot) =>
    {
        // The new slot must be filled already. With four slots, a in the first and b just started
        // in the second, the result is [a]*b*[][]. A slot beyond the count shows only while it
        // still holds a download.
        if (slot == newSlot)
            return $"*{download!.Name}*";
        return download != null || slot < m_DownloadSlotCount ? $"[{download?.Name}]" : "";
    }));
}
