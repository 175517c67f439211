namespace Ironvale.Game;

/// <summary>Points and rewards of the running event.</summary>
public interface IEventProgression
{
    void HandlePurchase(StoreData row);

    void HandleCardUpgrade();
}
