namespace Ironvale.Game;

/// <summary>The store on screen.</summary>
public interface IStoreScreen
{
    void SetAllianceTimer(long elapsedTime);

    void InitializeAllianceStoreItems(ServerInterface.AllianceStoreItem[] items);

    void OpenAlliancePage(string source);

    void IncrementPurchaseCount(string storeItemID);

    /// <summary>Records whether closing the store should reopen the event hub.</summary>
    void OnCargoOpened(StoreData row);

    int GetPriceForAllianceItem(StoreData row);

    /// <summary>The real-money price as the platform store writes it; null if it is unknown.</summary>
    string? GetPlatformPrice(StoreData row);
}
