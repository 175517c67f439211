/*
 * Holds the dates of an event's current run and answers in which phase a given moment falls.
 * EventCalendar calls SetRun to move the row to a later cycle, and every phase test parses the
 * stored texts anew, so answers follow the latest run. The caller passes the time, in UTC like the
 * dates.
 */
namespace Ironvale.Rules;

/// <summary>One run of a timed event, with a preview phase before it and a collection phase after it.</summary>
[Sheet(JSON_NAME)]
public sealed class EventData : IDataDictItem<string>, IScheduled
{
    public const string JSON_NAME = "EventData_EventData";

    public string ID = "";
    public string InstanceID = "";
    public bool Enabled;
    [Date] public string Start = "";
    [Date] public string End = "";
    public int PrePhasePeriod;
    public int PostPhasePeriod;
    [SpriteName] public string MainImageBrask = "";
    [SpriteName] public string MainImageSkarn = "";
    [TextKey] public string TitleLocBrask = "";
    [TextKey] public string TitleLocSkarn = "";
    [TextKey] public string DescLocBrask = "";
    [TextKey] public string DescLocSkarn = "";
    [TextKey] public string InfoTooltipLoc = "";

    public DateTime StartDateTime => Schedule.Parse(Start);
    public DateTime EndDateTime => Schedule.Parse(End);
    public DateTime PrePhaseStartTime => StartDateTime.AddSeconds(-PrePhasePeriod);
    public DateTime PostPhaseEndTime => EndDateTime.AddSeconds(PostPhasePeriod);

    int IScheduled.PostPhasePeriod => PostPhasePeriod;

    public string GetID() => ID;

    /// <summary>
    /// Overwrites the sheet's dates, so the first run can't be read from this row afterwards;
    /// EventCalendar keeps those dates itself. The format drops fractions of a second.
    /// </summary>
    public void SetRun(string instanceID, DateTime start, DateTime end)
    {
        InstanceID = instanceID;
        Start = Schedule.Write(start);
        End = Schedule.Write(end);
    }

    public bool IsInFuture(DateTime now) => now < PrePhaseStartTime;

    public bool IsInPrePhase(DateTime now) => PrePhaseStartTime <= now && now < StartDateTime;

    public bool IsActive(DateTime now) => StartDateTime <= now && now <= EndDateTime;

    public bool IsInPostPhase(DateTime now) => EndDateTime < now && now <= PostPhaseEndTime;

    /// <summary>
    /// Already true at the end and throughout the post phase, so it overlaps IsActive and
    /// IsInPostPhase.
    /// </summary>
    public bool IsComplete(DateTime now) => EndDateTime <= now;

    public bool IsActiveOrInPreOrPostPhase(DateTime now) => IsInPrePhase(now) || IsActive(now) || IsInPostPhase(now);

    public bool IsActiveOrWillBeActive(DateTime now, long secondsInFuture) =>
        IsActiveOrInPreOrPostPhase(now)
        || now <= PrePhaseStartTime && PrePhaseStartTime <= now.AddSeconds(secondsInFuture);

    /// <summary>
    /// Tests just the one moment at the end of the span, unlike IsActiveOrWillBeActive, which also
    /// finds a preview starting at any time within it.
    /// </summary>
    public bool WillBeActive(DateTime now, long secondsInFuture) =>
        IsActiveOrInPreOrPostPhase(now.AddSeconds(secondsInFuture));

    public TimeSpan GetTimeToStart(DateTime now) => StartDateTime - now;

    public TimeSpan GetTimeToEnd(DateTime now) => EndDateTime - now;

    public TimeSpan GetTimeToPostPhaseEnd(DateTime now) => PostPhaseEndTime - now;

    /// <summary>
    /// Complete must be tested after PostPhase and Active, which it overlaps. With an end at 12:00
    /// and a post phase of 3600 seconds, 12:00 is Active, 12:30 is PostPhase and 13:01 is Complete.
    /// </summary>
    public EventState GetState(DateTime now) =>
        !Enabled ? EventState.Disabled
        : IsInPrePhase(now) ? EventState.PrePhase
        : IsInPostPhase(now) ? EventState.PostPhase
        : IsActive(now) ? EventState.Active
        : IsInFuture(now) ? EventState.Future
        : IsComplete(now) ? EventState.Complete
        : EventState.Undetermined;
}
