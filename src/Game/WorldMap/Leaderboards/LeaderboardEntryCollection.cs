using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>The paged cache of one leaderboard on the server. It fetches one page at a time; a short page is the last.</summary>
public abstract class LeaderboardEntryCollection
{
    public const int RESPONSE_LENGTH = LeaderboardRecord.PAGE;

    private readonly Dictionary<int, ILeaderboardEntry> m_RankToEntry = [];
    private readonly Dictionary<string, int> m_IdToRank = [];

    /// <summary>Counts the calls of <see cref="Clear"/>, so that pages requested before one are dropped.</summary>
    private int m_Generation;

    public delegate void GetEntriesDelegate(int startIndex, int totalEntries, ILeaderboardEntry[] entries);

    public int MinRank { get; private set; }

    /// <summary>One past the highest rank received; the start of the next page.</summary>
    public int MaxRank { get; private set; }

    public int TotalEntries { get; private set; }

    public bool ReachedMaxEntries { get; private set; }

    public bool GettingEntries { get; private set; }

    public int Count => m_RankToEntry.Count;

    /// <summary>A stable name for logs.</summary>
    public abstract string ID { get; }

    public abstract string LocalizedName { get; }

    /// <summary>Requests a page. During another fetch and after the last page, the callback gets an empty page at once.</summary>
    public void GetEntries(int startIndex, GetEntriesDelegate? onComplete)
    {
        if (GettingEntries || ReachedMaxEntries)
        {
            onComplete?.Invoke(startIndex, TotalEntries, []);
            return;
        }

        GettingEntries = true;
        int generation = m_Generation;
        GetEntriesInternal(startIndex, (start, total, entries) =>
        {
            if (generation != m_Generation)
                return;
            GettingEntries = false;
            ForceUpdate(start, total, entries);
            onComplete?.Invoke(start, total, entries);
        });
    }

    /// <summary>Stores a page, also one that arrived with another response.</summary>
    public void ForceUpdate(int startIndex, int totalEntries, ILeaderboardEntry[] entries)
    {
        TotalEntries = totalEntries;
        MinRank = Math.Min(MinRank, startIndex);
        MaxRank = Math.Max(MaxRank, startIndex + entries.Length);
        ReachedMaxEntries |= entries.Length < RESPONSE_LENGTH;
        foreach ((int offset, ILeaderboardEntry entry) in entries.Index())
        {
            m_RankToEntry[startIndex + offset] = entry;
            m_IdToRank[entry.UniqueID] = startIndex + offset;
        }

        ProcessReceivedEntries(entries);
    }

    public void Clear()
    {
        m_Generation++;
        m_RankToEntry.Clear();
        m_IdToRank.Clear();
        MinRank = MaxRank = TotalEntries = 0;
        ReachedMaxEntries = GettingEntries = false;
    }

    /// <summary>One element for each rank from <see cref="MinRank"/>; null where a page is missing.</summary>
    public List<ILeaderboardEntry?> GetCachedEntries() =>
        [.. Enumerable.Range(MinRank, MaxRank - MinRank).Select(m_RankToEntry.GetValueOrDefault)];

    public T? GetEntryByRank<T>(int rank)
        where T : class, ILeaderboardEntry => m_RankToEntry.GetValueOrDefault(rank) as T;

    public T? GetEntryByID<T>(string id)
        where T : class, ILeaderboardEntry => m_IdToRank.TryGetValue(id, out int rank) ? GetEntryByRank<T>(rank) : null;

    public bool TryGetEntryByRank<T>(int rank, [NotNullWhen(true)] out T? entry)
        where T : class, ILeaderboardEntry
    {
        entry = GetEntryByRank<T>(rank);
        return entry != null;
    }

    public bool TryGetEntryByID<T>(string id, [NotNullWhen(true)] out T? entry)
        where T : class, ILeaderboardEntry
    {
        entry = GetEntryByID<T>(id);
        return entry != null;
    }

    public T? GetTopMatchingEntry<T>(Func<T, bool>? predicate)
        where T : class, ILeaderboardEntry => predicate == null ? null : GetCachedEntries().OfType<T>().FirstOrDefault(predicate);

    /// <summary>Turns entries into the rows of a list, in the same order.</summary>
    public abstract List<ScrollBox2DataSource> CreateScrollBoxData(IEnumerable<ILeaderboardEntry?> entries);

    /// <summary>Sends the request for a page.</summary>
    protected abstract void GetEntriesInternal(int startIndex, GetEntriesDelegate onComplete);

    /// <summary>Called after a page has been stored.</summary>
    protected virtual void ProcessReceivedEntries(ILeaderboardEntry[] entries)
    {
    }
}
