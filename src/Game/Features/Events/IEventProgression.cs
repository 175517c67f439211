namespace Ironvale.Game;

/// <summary>Points and rewards of the running event.</summary>
public interface IEventProgression
{
    void HandlePurchase(StoreData row);

    void HandleCardCollect(int count);

    void HandleCardUpgrade();

    void HandlePvpBattle();

    void HandleCampaignBattle();

    void HandlePveBattle();

    /// <summary>A construction or an upgrade is complete.</summary>
    void HandleBuildingUpgrade(PlayerBuilding building);
}
