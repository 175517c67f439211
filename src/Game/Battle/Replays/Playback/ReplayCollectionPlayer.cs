namespace Ironvale.Game;

/// <summary>Plays each unit's own events. Those of a unit that is not in the battle wait for it.</summary>
public abstract class ReplayCollectionPlayer<TPlayer, TEvent>(ReplayDataCollection<TEvent> events)
    where TPlayer : ReplayDataEventPlayer<TEvent>, new()
    where TEvent : ReplayDataEvent
{
    private readonly Dictionary<int, TPlayer> m_Players =
        events.ToDictionary(static unit => unit.Key, static unit => ReplayDataEventPlayer<TEvent>.Create<TPlayer>(unit.Value));

    public void Update(int frame)
    {
        // An event may spawn units, so the list can grow during the loop.
        List<Unit?> units = UnitManager.Get()!.GetUnitList();
        for (int i = 0; i < units.Count; i++)
        {
            if (units[i] is { } unit && m_Players.TryGetValue(unit.GetID(), out TPlayer? player))
                player.Update(frame);
        }
    }
}
