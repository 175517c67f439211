/*
 * Builds one collection object per board whenever an event starts or the player logs in, and fills
 * these objects from server replies. OnLogin must run before the collections of events that are
 * already active exist; later events arrive through OnEventStarted. Screens look collections up by
 * board ID and share the same objects, so a reply stored here is seen by whoever holds one. A
 * check in EachFrame, about once a second, fetches the boards again after a track has ended.
 * ClaimReward stands apart from this: it works on the event progress and the server alone.
 */
namespace Ironvale.Game;

/// <summary>Keeps the leaderboards of the events that have run since the login, and claims their rewards.</summary>
public sealed class EventLeaderboardManager : Singleton<EventLeaderboardManager>
{
    /// <summary>
    /// Entries stay after their event is over and go at the next login, so the boards of a finished
    /// run can still be looked up.
    /// </summary>
    private readonly Dictionary<string, EventLeaderboardCollection[]> m_CollectionsByEventInstanceID = [];
    /// <summary>
    /// Holds InstanceID + track.ID for tracks already seen in PostPhase. Including the run keeps a
    /// track that returns in a later run from counting as seen.
    /// </summary>
    private readonly HashSet<string> m_EndedTracks = [];
    private double m_NextCheck;

    /// <summary>Calls back with null, and sends nothing, if the reward can't be collected.</summary>
    public static void ClaimReward(LeaderboardReward reward, Func<ClaimLeaderboardRewardResponse?, bool>? onComplete)
    {
        string id = reward.LeaderboardComponentID;
        // A missing track, missing progress or a reward that is already collected all end here,
        // before any state changes.
        if (reward.GetTrack()?.GetEventProgress() is not { } progress || !progress.CanCollectLeaderboardReward(id))
        {
            onComplete?.Invoke(null);
            return;
        }

        // Marking comes before the grant and the request, so a second call made while the answer
        // is pending fails the check above and can't grant twice.
        progress.SetLeaderboardRewardCollected(id);
        reward.GrantLocally(CurrencySource.event_leaderboard, "event_leaderboard");
        // Without a callback the handler answers true in its place.
        ServerInterface.ClaimEventLeaderboardReward(id, response => onComplete?.Invoke(response) ?? true);
    }

    public void OnLogin()
    {
        // TryAdd in AddCollectionsForEvent refuses a known instance ID, so the old collections
        // must go before the active events are added again.
        m_CollectionsByEventInstanceID.Clear();
        m_EndedTracks.Clear();
        foreach (EventData row in EventManager.GetActiveEvents())
            AddCollectionsForEvent(row);
        if (EventManager.GetActiveEvent() is { } running)
            GetFirstPages(running.InstanceID, null);
    }

    /// <summary>Requests the first page and the own entry of every board of a run.</summary>
    public void GetFirstPages(string eventInstanceID, Action? onComplete) => ServerInterface.GetAllEventLeaderboards(eventInstanceID, response =>
    {
        // The pages are stored before onComplete runs, so the callback can already read them from
        // the collections.
        OnLeaderboardsReceived(eventInstanceID, response);
        onComplete?.Invoke();
        return true;
    });

    /// <summary>
    /// Returns a new array, empty for an unknown run, so callers can't change the stored one; the
    /// collections inside it are shared.
    /// </summary>
    public EventLeaderboardCollection[] GetLeaderboardCollectionsForEvent(string eventInstanceID) =>
        [.. m_CollectionsByEventInstanceID.GetValueOrDefault(eventInstanceID, [])];

    /// <summary>
    /// Finds the run through the board and then searches that run's collections. The result is null
    /// if the board is unknown or its event has not been added.
    /// </summary>
    public EventLeaderboardCollection? GetCollection(string leaderboardID) => LeaderboardComponentDB.TryGet(leaderboardID, out LeaderboardComponent? board)
        ? Array.Find(GetLeaderboardCollectionsForEvent(board.GetEventInstanceID()), collection => collection.LeaderboardID == leaderboardID)
        : null;

    /// <summary>
    /// Also null when the board exists but ranks alliances.
    /// </summary>
    public EventLeaderboardUserCollection? GetUserLeaderboardCollection(string leaderboardID) =>
        GetCollection(leaderboardID) as EventLeaderboardUserCollection;

    public EventLeaderboardAllianceCollection? GetAllianceLeaderboardCollection(string leaderboardID) =>
        GetCollection(leaderboardID) as EventLeaderboardAllianceCollection;

    protected override void WhenEnabled() => EventManager.OnEventStarted += AddCollectionsForEvent;

    protected override void WhenDisabled() => EventManager.OnEventStarted -= AddCollectionsForEvent;

    /// <summary>Reads the final ranks when a track ends, since they decide whether a reward waits.</summary>
    protected override void EachFrame()
    {
        // Leaving early here doesn't move m_NextCheck, so a check that fell due during a mode
        // change runs on the first frame that allows it.
        if (Time.RealNow < m_NextCheck || Modes.IsChanging || Modes.Current is not (GameMode.Base or GameMode.WorldMap))
            return;
        m_NextCheck = Time.RealNow + 1;
        if (EventManager.GetActiveEvent() is not { } running)
            return;
        // UnionWith ignores known keys, so the count grows only when a track has newly ended. If
        // it goes from 1 to 3 in one check, a single request covers both tracks.
        int known = m_EndedTracks.Count;
        m_EndedTracks.UnionWith(
            from track in ProgressionComponentDB.Instance.ByEventID(running.ID)
            where track.GetState() == EventState.PostPhase
            select running.InstanceID + track.ID);
        if (m_EndedTracks.Count > known)
            GetFirstPages(running.InstanceID, null);
    }

    private void AddCollectionsForEvent(EventData row)
    {
        EventLeaderboardCollection[] collections =
        [
            .. LeaderboardComponentDB.Instance.ByEventInstanceID(row.InstanceID).Select(static board => board.LeaderboardType == LeaderboardType.Solo
                ? (EventLeaderboardCollection)new EventLeaderboardUserCollection(board.ID)
                : new EventLeaderboardAllianceCollection(board.ID)),
        ];
        // On a duplicate the first collections are kept, since screens may already hold them and
        // their entries.
        if (!m_CollectionsByEventInstanceID.TryAdd(row.InstanceID, collections))
            Log.Error($"event started with instance ID that already exists: {row.InstanceID}");
    }

    private void OnLeaderboardsReceived(string eventInstanceID, GetAllLeaderboardsResponse<EventLeaderboardUser, EventLeaderboardAlliance> response)
    {
        foreach (EventLeaderboardCollection collection in GetLeaderboardCollectionsForEvent(eventInstanceID))
        {
            // A board that the reply lacks keeps its present entries. The cast skips a page whose
            // kind doesn't match the collection.
            if (response.soloLeaderboards?.GetValueOrDefault(collection.LeaderboardID) is { } players)
                (collection as EventLeaderboardUserCollection)?.UpdateFromServer(players);
            else if (response.allianceLeaderboards?.GetValueOrDefault(collection.LeaderboardID) is { } alliances)
                (collection as EventLeaderboardAllianceCollection)?.UpdateFromServer(alliances);
        }
    }
}
