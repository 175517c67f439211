namespace Ironvale.Game;

/// <summary>Recorded events of one kind, grouped by the instance id of their unit.</summary>
public sealed class ReplayDataCollection<TEvent> : Dictionary<int, List<TEvent>>
    where TEvent : ReplayDataEvent
{
    public void AddEvent(TEvent logged)
    {
        if (!TryGetValue(logged.InstanceID, out List<TEvent>? events))
            this[logged.InstanceID] = events = [];
        events.Add(logged);
    }
}
