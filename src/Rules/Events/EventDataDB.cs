namespace Ironvale.Rules;

/// <summary>The events of the calendar by id.</summary>
public sealed class EventDataDB : DataBase<EventData, string>
{
    /// <summary>The first event that is running.</summary>
    public EventData? GetActive(DateTime now) => GetValues().Find(row => row.Enabled && row.IsActive(now));

    public EventData? ByEventInstanceID(string instanceID) => GetValues().FindLast(row => row.InstanceID == instanceID);
}
