namespace Ironvale.Game;

/// <summary>Points and rewards of the running event.</summary>
public interface IEventProgression
{
    /// <summary>The player's record of the running event; null if it has not arrived.</summary>
    EventProgress? GetCachedProgressForActiveEvent();

    int GetUncollectedRewardCount();

    void HandlePurchase(StoreData row);

    void HandleCardCollect(int count);

    void HandleCardUpgrade();

    void HandlePvpBattle();

    void HandleCampaignBattle();

    void HandlePveBattle();

    /// <summary>A construction or an upgrade is complete.</summary>
    void HandleBuildingUpgrade(PlayerBuilding building);
}
