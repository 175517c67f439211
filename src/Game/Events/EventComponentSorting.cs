/*
 * Collects the progression and survival components of one event and puts them in the order in
 * which the hub lists them. Each key in a fixed list compares two components by one criterion, and
 * a later key counts only when all earlier ones tie. Missing components are settled by the first
 * key, so the other keys can report a tie whenever either side is null.
 */
namespace Ironvale.Game;

/// <summary>Orders the components of an event for the hub: what needs the player's attention comes first.</summary>
public static class EventComponentSorting
{
    /// <summary>
    /// The position in this array is the priority: an active linked event outranks uncollected
    /// rewards, and DisplayPriority only settles what is left. CompareByNull has to stay first,
    /// because the keys after it return 0 for a null.
    /// </summary>
    private static readonly Func<EventComponent?, EventComponent?, int>[] s_Keys =
    [
        CompareByNull, CompareByActiveLinkedEvent, CompareByUncollectedRewards, CompareByPlayerFaction, CompareByEventState,
        CompareByTimeEndingSoonest, CompareByDisplayPriority,
    ];

    public static List<EventComponent> GetSortedDisplayableEventComponents(string eventID)
    {
        if (!EventDataDB.Contains(eventID))
        {
            Log.Error($"EventData with ID {eventID} does not exist!");
            return [];
        }

        List<EventComponent> components = [.. ProgressionComponentDB.Instance.ByEventID(eventID), .. SurvivalComponentDB.Instance.ByEventID(eventID)];
        if (components.Count == 0)
            Log.Error($"No progression components for event {eventID}");
        // List.Sort isn't stable, so components that tie on every key may come out in any order.
        components.Sort(CompareForEventHubMenu);
        return components;
    }

    /// <summary>
    /// Select is lazy, so keys after the first nonzero result are not evaluated. If all of them
    /// give 0, FirstOrDefault returns 0, which is a tie.
    /// </summary>
    public static int CompareForEventHubMenu(EventComponent? a, EventComponent? b) =>
        s_Keys.Select(key => key(a, b)).FirstOrDefault(static order => order != 0);

    /// <summary>
    /// False sorts before true, so a missing component goes last.
    /// </summary>
    public static int CompareByNull(EventComponent? a, EventComponent? b) => (a == null).CompareTo(b == null);

    /// <summary>
    /// The negation makes the active component's key false, which sorts first.
    /// </summary>
    public static int CompareByActiveLinkedEvent(EventComponent? a, EventComponent? b) =>
        Ascending(a, b, static component => !component.IsLinkedEventActiveOrInPreOrPostPhase());

    /// <summary>Tracks with something to collect, then other tracks, then other kinds.</summary>
    public static int CompareByUncollectedRewards(EventComponent? a, EventComponent? b) => Ascending(a, b, static component => component switch
    {
        ProgressionComponent track when track.GetEventProgress()?.HasUncollectedProgressionOrLeaderboardRewards(track.ID) == true => 0,
        ProgressionComponent => 1,
        _ => 2,
    });

    public static int CompareByPlayerFaction(EventComponent? a, EventComponent? b) =>
        Ascending(a, b, static component => (Faction)component.Faction != PlayerWallet.Get()!.GetPlayerFaction());

    /// <summary>
    /// Active comes before every other state and PrePhase before PostPhase; other pairs tie.
    /// </summary>
    public static int CompareByEventState(EventComponent? a, EventComponent? b) => a == null || b == null ? 0 : (a.GetState(), b.GetState()) switch
    {
        (EventState.Active, not EventState.Active) or (EventState.PrePhase, EventState.PostPhase) => -1,
        (not EventState.Active, EventState.Active) or (EventState.PostPhase, EventState.PrePhase) => 1,
        _ => 0,
    };

    public static int CompareByTimeEndingSoonest(EventComponent? a, EventComponent? b) => Ascending(a, b, static component => component.GetEndTime());

    /// <summary>
    /// Negated so that the higher priority comes first: 10 becomes -10 and sorts ahead of 5, which
    /// becomes -5.
    /// </summary>
    public static int CompareByDisplayPriority(EventComponent? a, EventComponent? b) => Ascending(a, b, static component => -component.DisplayPriority);

    private static int Ascending<T>(EventComponent? a, EventComponent? b, Func<EventComponent, T> key)
        where T : IComparable<T> => a == null || b == null ? 0 : key(a).CompareTo(key(b));
}
