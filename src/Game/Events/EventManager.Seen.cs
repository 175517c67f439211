/*
 * Keeps one flag per event instance and track in the player's preferences and counts the running
 * tracks whose flag isn't set. The key contains the instance id, so a repeated event with a new id
 * starts out unseen. Marking and counting go through the same check, and all access builds its key
 * with the same method.
 */
using System.Globalization;

namespace Ironvale.Game;

/// <summary>Remembers which tracks the player has opened while they were running.</summary>
public sealed partial class EventManager
{
    private const string SEEN_EVENTS_KEY_FORMAT = "{0}_{1}_SEEN_WHILE_ACTIVE";

    /// <summary>
    /// The query runs anew at each use, so it pairs the tracks with the instance ids of that
    /// moment.
    /// </summary>
    private static IEnumerable<(string InstanceID, string ComponentID)> AllTracks =>
        from row in EventDataDB.GetValues()
        from track in ProgressionComponentDB.Instance.ByEventID(row.ID)
        select (row.InstanceID, track.ID);

    public static int GetUnseenActiveProgressionComponentCount() =>
        AllTracks.Count(static track => IsProgressionComponentActiveAndUnseen(track.InstanceID, track.ComponentID));

    /// <summary>
    /// A flag that is absent and one that is stored as false both mean unseen, which is why
    /// ResetSeenState can write false instead of deleting keys.
    /// </summary>
    public static bool IsProgressionComponentActiveAndUnseen(string eventInstanceID, string progressionComponentID)
    {
        string key = GetSeenComponentPrefsKey(eventInstanceID, progressionComponentID);
        return ProgressionComponentDB.Get(progressionComponentID)?.IsActive() == true
            && !(PlayerPreferences.HasFlagBool(key) && PlayerPreferences.GetFlagBool(key));
    }

    public static void MarkProgressionComponentSeen(string eventInstanceID, string progressionComponentID)
    {
        // A track opened before it starts isn't marked, so it still counts as unseen once it runs.
        if (IsProgressionComponentActiveAndUnseen(eventInstanceID, progressionComponentID))
            PlayerPreferences.SetFlagBool(GetSeenComponentPrefsKey(eventInstanceID, progressionComponentID), true);
    }

    public static void ResetSeenState()
    {
        foreach ((string instanceID, string componentID) in AllTracks)
            PlayerPreferences.SetFlagBool(GetSeenComponentPrefsKey(instanceID, componentID), false);
    }

    public static string GetSeenComponentPrefsKey(string eventInstanceID, string componentID) =>
        string.Format(CultureInfo.InvariantCulture, SEEN_EVENTS_KEY_FORMAT, eventInstanceID, componentID);
}
