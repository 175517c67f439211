/*
 * Caches survival states in two levels, first by event instance id and then by survival component
 * id. OnLogin empties the cache and requests the states; the reply arrives in
 * OnUserStatesReceived, which adds what is new and merges the rest into the objects already held.
 * Lookups read the cache alone and never send a request, so they find nothing until a reply has
 * been stored.
 */
namespace Ironvale.Game;

/// <summary>Keeps the player's states in the survival tracks, by event run and track.</summary>
public sealed class EventSurvivalManager : Singleton<EventSurvivalManager>
{
    private const string PREFIX = "[EventSurvivalManager] ";

    private readonly Dictionary<string, Dictionary<string, EventSurvivalState>> m_EventStates = [];
    /// <summary>
    /// True from sending a request until states are received; it keeps a second request from
    /// starting meanwhile.
    /// </summary>
    private bool m_GettingsStates;

    /// <summary>A request of the previous session is never answered, so it must not block this one.</summary>
    public void OnLogin()
    {
        Log.Info(PREFIX + "OnLogin()");
        m_EventStates.Clear();
        m_GettingsStates = false;
        GetStatesFromServer(null);
    }

    /// <summary>Does nothing, and never calls back, while a request is in flight.</summary>
    public void GetStatesFromServer(Action? onComplete)
    {
        if (m_GettingsStates)
            return;
        Log.Info(PREFIX + "GetStatesFromServer()");
        m_GettingsStates = true;
        ServerInterface.GetSurvivalEventUserState(OnUserStatesReceived, onComplete);
    }

    public void OnUserStatesReceived(SurvivalEventUserStateResponse? response)
    {
        // Cleared before the null check, so that an empty answer doesn't block later requests.
        m_GettingsStates = false;
        if (response == null)
            Log.Error(PREFIX + "OnUserStatesReceived(): Received a null response");
        // A null response or a null list counts as empty. Runs that the response leaves out stay
        // in the cache.
        foreach ((string instanceID, Dictionary<string, EventSurvivalState> states) in response?.survivalState ?? [])
        {
            if (m_EventStates.TryAdd(instanceID, states))
                Log.Info($"{PREFIX}OnUserStatesReceived(): Adding new states: {instanceID}");
            else
                Merge(m_EventStates[instanceID], states);
        }
    }

    public void UpdateFromServer(SurvivalEventUserStateResponse? response) => OnUserStatesReceived(response);

    public EventSurvivalState? GetState(string eventInstanceID, string survivalComponentID)
    {
        if (FindRun(eventInstanceID) is not { } states)
            return null;
        if (!states.TryGetValue(survivalComponentID, out EventSurvivalState? state))
            Log.Warning($"{PREFIX}Could not find SurvivalState with SurvivalComponent ID: {survivalComponentID}");
        return state;
    }

    /// <summary>
    /// A live view of the cache: a merge that adds a state during enumeration makes the enumerator
    /// throw.
    /// </summary>
    public IEnumerable<EventSurvivalState> GetStatesForEvent(string eventInstanceID) => FindRun(eventInstanceID)?.Values.AsEnumerable() ?? [];

    private static void Merge(Dictionary<string, EventSurvivalState> cached, Dictionary<string, EventSurvivalState> fromServer)
    {
        foreach ((string id, EventSurvivalState state) in fromServer)
        {
            bool isNew = cached.TryAdd(id, state);
            Log.Info($"{PREFIX}OnUserStatesReceived(): {(isNew ? "Adding new state" : "Updating from server")}: {id}");
            // Updates the cached object instead of replacing it, so that a state handed out by
            // GetState stays current.
            if (!isNew)
                cached[id].UpdateFromServer(state);
        }
    }

    private Dictionary<string, EventSurvivalState>? FindRun(string eventInstanceID)
    {
        if (!m_EventStates.TryGetValue(eventInstanceID, out Dictionary<string, EventSurvivalState>? states))
            Log.Warning($"{PREFIX}Could not find any SurvivalStates with Event InstanceID: {eventInstanceID}");
        // TryGetValue has set this to null on a miss, which callers take as an unknown run.
        return states;
    }
}
