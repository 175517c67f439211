namespace Ironvale.Rules;

/// <summary>The events of the calendar by id.</summary>
public sealed class EventDataDB : DataBase<EventData, string>
{
    public EventData? ByEventInstanceID(string instanceID) => GetValues().FindLast(row => row.InstanceID == instanceID);
}
