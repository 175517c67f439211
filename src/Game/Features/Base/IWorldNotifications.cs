namespace Ironvale.Game;

/// <summary>What floats over the base: markers to collect, amounts gained, icons that fly to their counters.</summary>
public interface IWorldNotifications
{
    /// <summary>Tap to collect. The building keeps it until it has nothing to collect any more.</summary>
    ResourceCollectionMarker? SpawnResourceMarker(PlayerBuilding building);

    /// <param name="amount">What was collected.</param>
    /// <param name="percent">Its share of what the building holds.</param>
    /// <param name="building">Where it was collected.</param>
    void NotifyCollected(int amount, float percent, PlayerBuilding building);
}
