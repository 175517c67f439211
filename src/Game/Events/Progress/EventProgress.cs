/*
 * Holds the points, ranks, purchases and collected flags of one event run, keyed by component,
 * reward or store item ID. CreateEmpty fills the dictionaries with start values when no server
 * record is at hand, and play then changes them locally through the Add, Set and Handle methods.
 * UpdateFromServer merges a server record in, with a different rule for each dictionary, and
 * m_IsLocal makes sure that flags of track rewards and purchases are merged only once.
 */
namespace Ironvale.Game;

/// <summary>The player's progress in one instance of an event.</summary>
public sealed partial class EventProgress : EventProgressRecord
{
    /// <summary>True until the server's record of this run has arrived.</summary>
    private bool m_IsLocal;

    /// <summary>
    /// Lists each track, reward and leaderboard up front, because AddProgress and the collected
    /// setters skip IDs that aren't keys. Reward IDs must be unique across the event's tracks,
    /// since ToDictionary throws on a duplicate key.
    /// </summary>
    public static EventProgress CreateEmpty(string eventInstanceID, string userID)
    {
        string eventID = EventDataDB.Instance.ByEventInstanceID(eventInstanceID)?.ID ?? "";
        ProgressionComponent[] tracks = ProgressionComponentDB.Instance.ByEventID(eventID);
        LeaderboardComponent[] boards = LeaderboardComponentDB.Instance.ByEventInstanceID(eventInstanceID);
        return new EventProgress
        {
            m_IsLocal = true,
            EventID = eventID,
            EventInstanceID = eventInstanceID,
            UserID = userID,
            Progression = tracks.ToDictionary(static track => track.ID, static _ => 0L),
            ProgressionRewards = tracks.SelectMany(static track => track.GetRewards()).ToDictionary(static reward => reward.ID, static _ => false),
            LeaderboardRanks = boards.ToDictionary(static board => board.ID, static _ => -1),
            LeaderboardRewards = boards.ToDictionary(static board => board.ID, static _ => false),
            LeaderboardPoints = boards.ToDictionary(static board => board.ID, static _ => 0L),
        };
    }

    /// <summary>
    /// Gives 0 for a track that isn't listed; TryGetProgress tells that case from a track with no
    /// points.
    /// </summary>
    public long GetProgress(string progressionComponentID) => Progression.GetValueOrDefault(progressionComponentID);

    public bool TryGetProgress(string progressionComponentID, out long points) => Progression.TryGetValue(progressionComponentID, out points);

    /// <summary>Ignores a track that the record doesn't list.</summary>
    public void AddProgress(string progressionComponentID, long progress)
    {
        if (Progression.ContainsKey(progressionComponentID))
            Progression[progressionComponentID] += progress;
    }

    /// <summary>
    /// Unlike AddProgress, this adds the track if it is missing.
    /// </summary>
    public void SetProgress(string progressionComponentID, long progress) => Progression[progressionComponentID] = progress;

    public bool TryGetLeaderboardRank(string leaderboardComponentID, out int rank) => LeaderboardRanks.TryGetValue(leaderboardComponentID, out rank);

    public void SetLeaderbaordRankAndPoints(string leaderboardComponentID, int rank, long points)
    {
        LeaderboardRanks[leaderboardComponentID] = rank;
        LeaderboardPoints[leaderboardComponentID] = points;
    }

    public int GetPurchaseCount(string storeItemID) => Purchases.GetValueOrDefault(storeItemID);

    /// <summary>
    /// A negative count takes a purchase back, and the total stops at 0: from 1, a count of -1
    /// gives 0, and another -1 still gives 0.
    /// </summary>
    public void HandlePurchase(string storeItemID, int count) => Purchases[storeItemID] = Math.Max(GetPurchaseCount(storeItemID) + count, 0);

    public void ResetPurchaseState() => Purchases.Clear();

    /// <summary>Takes the server's points and ranks. A record that was made here also takes what was collected and bought before.</summary>
    public void UpdateFromServer(EventProgress? fromServer)
    {
        // A record without tracks or of another run changes nothing. It also leaves m_IsLocal set,
        // so the next usable record still gets the full merge.
        if (fromServer is not { Progression.Count: > 0 } || fromServer.EventInstanceID != EventInstanceID)
            return;
        // The server's total replaces ours and isn't added to it: ours 120 and theirs 100 give
        // 100. Tracks that only we list keep their points.
        Merge(Progression, fromServer.Progression, static (_, theirs) => theirs);
        Merge(LeaderboardRanks, fromServer.LeaderboardRanks, static (_, theirs) => theirs);
        Merge(LeaderboardPoints, fromServer.LeaderboardPoints, static (_, theirs) => theirs);
        // A player who has changed their alliance since the track ended has no part in the new one's reward.
        Merge(LeaderboardRewards, fromServer.LeaderboardRewards, static (ours, theirs) => ours || theirs);
        // From the second merge on, track reward flags and purchases stay as they are counted
        // here.
        if (!m_IsLocal)
            return;
        m_IsLocal = false;
        Merge(ProgressionRewards, fromServer.ProgressionRewards, static (ours, theirs) => ours || theirs);
        // The higher count wins and not the sum, since both sides may have counted the same
        // purchase: 2 here and 3 there give 3.
        Merge(Purchases, fromServer.Purchases, Math.Max);
    }

    private static void Merge<T>(Dictionary<string, T> ours, Dictionary<string, T> theirs, Func<T, T, T> choose)
        where T : struct
    {
        // Only IDs in the server's dictionary are touched. One that is new to us enters the choice
        // as 0 or false.
        foreach ((string id, T value) in theirs)
            ours[id] = choose(ours.GetValueOrDefault(id), value);
    }
}
