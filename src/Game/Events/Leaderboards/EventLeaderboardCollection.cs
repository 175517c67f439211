namespace Ironvale.Game;

/// <summary>Base class for the leaderboards of an event. Every page also brings the player's own entry.</summary>
public abstract class EventLeaderboardCollection(string leaderboardID) : LeaderboardEntryCollection
{
    public string LeaderboardID => leaderboardID;

    /// <summary>The player's entry, or their alliance's; null before the first page.</summary>
    public ILeaderboardEntry? LocalEntry { get; private set; }

    public override string ID => GetType().Name;

    public override List<ScrollBox2DataSource> CreateScrollBoxData(IEnumerable<ILeaderboardEntry?> entries) => [.. entries.OfType<ScrollBox2DataSource>()];

    protected void StoreFirstPage(int totalEntries, ILeaderboardEntry? own, ILeaderboardEntry[]? entries) =>
        OnGetEntries(ForceUpdate, 0, totalEntries, own, entries);

    /// <summary>The own entry must be in place before the page is stored, which passes it on to the event's record.</summary>
    protected void OnGetEntries(GetEntriesDelegate store, int startIndex, int totalEntries, ILeaderboardEntry? own, ILeaderboardEntry[]? entries)
    {
        LocalEntry = own;
        own?.LeaderboardID = leaderboardID;
        store(startIndex, totalEntries, entries ?? []);
    }

    protected override void ProcessReceivedEntries(ILeaderboardEntry[] entries)
    {
        foreach (ILeaderboardEntry entry in entries)
            entry.LeaderboardID = leaderboardID;
        EventProgressionManager.Instance!.UpdateFromLeaderboard(this);
    }
}
