/*
 * Sorts the event rows at login into running and future ones and remembers the state of each.
 * About once a second a frame update then moves the calendar on, re-indexes repeated events,
 * raises state changes, and finally moves rows between the lists while raising start and finish.
 * The static queries don't use these lists: they filter the event table afresh at each call.
 * OnLogin has to run before any update happens, because it sets the first due time.
 */
namespace Ironvale.Game;

/// <summary>Follows the timed events on the server's clock and raises an event when one starts, finishes or changes its state.</summary>
public sealed partial class EventManager : Singleton<EventManager>
{
    /// <summary>
    /// In seconds.
    /// </summary>
    private const double UPDATE_PERIOD = 1.0;
    private const string FUTURE_EVENT_SECONDS_KEY = "FutureEventSeconds";

    private readonly Dictionary<string, EventData> m_ByInstanceID = [];
    /// <summary>
    /// Holds the state last reported for each key of m_ByInstanceID. The two dictionaries must keep
    /// the same keys, because RaiseStateChanges indexes this one without a check.
    /// </summary>
    private readonly Dictionary<string, EventState> m_EventStates = [];
    private readonly List<EventData> m_ActiveEvents = [];
    private readonly List<EventData> m_FutureEvents = [];
    /// <summary>
    /// Null until OnLogin, which keeps EachFrame idle before that.
    /// </summary>
    private DateTime? m_NextUpdateTime;

    /// <summary>
    /// Static events keep their subscribers alive beyond any instance, so a reset of the host has
    /// to drop them.
    /// </summary>
    static EventManager() => Host.OnReset(static () =>
    {
        OnEventStarted = null;
        OnEventFinished = null;
        OnEventStateChanged = null;
    });

    public delegate void OnEventStartedDelegate(EventData row);

    public delegate void OnEventFinishedDelegate(EventData row);

    public delegate void OnEventStateChangedDelegate(EventData row, EventState oldState, EventState newState);

    public static event OnEventStartedDelegate? OnEventStarted;

    /// <summary>Raised when a running event enters its post-phase.</summary>
    public static event OnEventFinishedDelegate? OnEventFinished;

    public static event OnEventStateChangedDelegate? OnEventStateChanged;

    private static int FutureEventSeconds => EventTunablesDB.Instance.GetAsInt(FUTURE_EVENT_SECONDS_KEY);

    /// <summary>
    /// The 0 has no effect here, since the look-ahead is only used when the pre- and post-phase are
    /// included.
    /// </summary>
    public static EventData[] GetActiveEvents() => GetActiveAndFutureEventsInternal(0, includePreAndPostPhase: false);

    /// <summary>The first running event; screens show this one.</summary>
    public static EventData? GetActiveEvent() => GetActiveEvents().FirstOrDefault();

    public static int GetActiveEventCount() => GetActiveEvents().Length;

    public static EventData[] GetActiveAndFutureEvents() => GetActiveAndFutureEventsInternal(FutureEventSeconds, includePreAndPostPhase: true);

    /// <summary>
    /// Leaves out events that are already running; the others must become active within
    /// FutureEventSeconds.
    /// </summary>
    public static EventData[] GetFutureEvents()
    {
        DateTime now = ServerTime.UtcNow;
        return [.. EventDataDB.GetValues().Where(row => row.Enabled && !row.IsActive(now) && row.WillBeActive(now, FutureEventSeconds))];
    }

    public static EventData? GetEventFromProgressionComponentID(string progressionComponentID) =>
        ProgressionComponentDB.Get(progressionComponentID)?.GetEventData();

    public static EventData? GetEventFromLeaderboardComponentID(string leaderboardComponentID) =>
        LeaderboardComponentDB.Get(leaderboardComponentID)?.GetEventData();

    /// <summary>The running event's own token of this type; null for all other currencies.</summary>
    public static EventCurrency? GetActiveEventCurrency(CurrencyType type) =>
        type is >= CurrencyType.EventCurrency01 and <= CurrencyType.EventCurrency05 && GetActiveEvent() is { } running
            ? EventCurrencyDB.Instance.ByEventIdAndIndex(running.ID, (int)Currencies.ConvertCurrency(type, Faction.None))
            : null;

    public static bool EventCurrencyIsActive(CurrencyType type) => GetActiveEventCurrency(type) != null;

    public EventData? GetEventFromInstanceID(string instanceID) => m_ByInstanceID.GetValueOrDefault(instanceID);

    public void OnLogin()
    {
        m_ByInstanceID.Clear();
        m_EventStates.Clear();
        m_ActiveEvents.Clear();
        m_FutureEvents.Clear();
        DateTime now = ServerTime.UtcNow;
        // Must come before the loop, which files the rows under the instance ids and dates that
        // the calendar has set.
        DBManager.Tables.Calendar.MoveOn(now);
        foreach (EventData row in EventDataDB.GetValues())
        {
            m_ByInstanceID[row.InstanceID] = row;
            // Recording the present state means that an event already running at login raises no
            // state change or start.
            m_EventStates[row.InstanceID] = row.GetState(now);
            // A row that has started but is no longer active goes into neither list until its next
            // run.
            if (row.IsActive(now))
                m_ActiveEvents.Add(row);
            else if (now < row.StartDateTime)
                m_FutureEvents.Add(row);
        }

        // Due at once, so the next frame with data available does the first update.
        m_NextUpdateTime = now;
    }

    protected override void EachFrame()
    {
        DateTime now = ServerTime.UtcNow;
        if (m_NextUpdateTime is not { } due || due > now || !DBManager.IsDataAvailable)
            return;
        // Counted from now and not from the due time, so a long pause leads to one update instead
        // of a burst of them.
        m_NextUpdateTime = now.AddSeconds(UPDATE_PERIOD);
        // Runs first so that the steps below see the new dates and ids.
        IndexNextRuns(now);
        RaiseStateChanges(now);
        // FindAll returns a separate list, so removing from m_FutureEvents inside the loop is
        // allowed.
        foreach (EventData row in m_FutureEvents.FindAll(row => row.IsActive(now)))
        {
            OnEventStarted?.Invoke(row);
            m_ActiveEvents.Add(row);
            m_FutureEvents.Remove(row);
        }

        // Runs after the starts, so it also covers rows that were added to m_ActiveEvents just
        // above.
        foreach (EventData row in m_ActiveEvents.FindAll(row => row.IsInPostPhase(now)))
        {
            OnEventFinished?.Invoke(row);
            m_ActiveEvents.Remove(row);
        }
    }

    private static EventData[] GetActiveAndFutureEventsInternal(long secondsInFuture, bool includePreAndPostPhase)
    {
        if (!DBManager.IsDataAvailable)
        {
            Log.Warning("Tried getting active and future events before DBManager is available!");
            return [];
        }

        DateTime now = ServerTime.UtcNow;
        return
        [
            .. EventDataDB.GetValues().Where(row =>
                row.Enabled && (includePreAndPostPhase ? row.IsActiveOrWillBeActive(now, secondsInFuture) : row.IsActive(now))),
        ];
    }

    /// <summary>Events repeat: the calendar gives a finished row its next dates and a new instance id.</summary>
    private void IndexNextRuns(DateTime now)
    {
        DBManager.Tables.Calendar.MoveOn(now);
        // The key is the id at the time of filing, while the row carries its current one; a
        // difference marks a new run. ToList takes a copy because the loop changes the dictionary.
        foreach ((string oldID, EventData row) in m_ByInstanceID.Where(static entry => entry.Key != entry.Value.InstanceID).ToList())
        {
            m_ByInstanceID.Remove(oldID);
            m_ByInstanceID[row.InstanceID] = row;
            // The last state moves to the new id, so RaiseStateChanges can report the step from
            // the old run to the new one, for example from PostPhase to PrePhase.
            m_EventStates.Remove(oldID, out EventState lastSeen);
            m_EventStates[row.InstanceID] = lastSeen;
            m_ActiveEvents.Remove(row);
            // A row that is already waiting must not be listed twice, or it would be started
            // twice.
            if (!m_FutureEvents.Contains(row))
                m_FutureEvents.Add(row);
        }
    }

    private void RaiseStateChanges(DateTime now)
    {
        foreach ((string instanceID, EventData row) in m_ByInstanceID)
        {
            EventState oldState = m_EventStates[instanceID], newState = row.GetState(now);
            if (newState == oldState)
                continue;
            // Stored before the handlers run, so a handler that throws doesn't cause the same
            // change to be raised again at the next update.
            m_EventStates[instanceID] = newState;
            OnEventStateChanged?.Invoke(row, oldState, newState);
        }
    }
}
