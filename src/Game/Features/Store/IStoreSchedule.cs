namespace Ironvale.Game;

/// <summary>Which offers the store has at the moment.</summary>
public interface IStoreSchedule
{
    IReadOnlyList<StoreData> GetScheduledStoreData();

    /// <summary>The offer that ends by itself and matters most; none when there is no such offer.</summary>
    StoreData? GetHighestPriorityTimedStoreData(bool excludeEventItems);

    /// <summary>Seconds; none for an offer that stays.</summary>
    float? GetTimeRemaining(StoreData offer);

    void Refresh();
}
