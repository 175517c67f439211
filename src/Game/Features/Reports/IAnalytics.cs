/*
 * Declares the reports on buildings, cards, purchases, alliances, currencies and crates. Some
 * reports are split in two: a Create method gathers the facts into an opaque object, and a
 * matching method takes that object later. The caller keeps the payload in between and must pass
 * it to the right partner, because the type object lets the compiler accept a wrong one. The
 * sending halves also accept null.
 */
namespace Ironvale.Game;

/// <summary>Reports on how the game is played. A payload made when a request is sent goes out when the server has agreed.</summary>
public interface IAnalytics
{
    void BuildingUpgradeStartedAnalytics(PlayerBuilding building);

    void BuildingUpgradeCompletedAnalytics(PlayerBuilding building, bool usedSpeedUp, int gemCost);

    /// <summary>
    /// Pairs with SpeedupUsedAnalytics. The time remaining is passed in because the speed-up itself
    /// shortens it.
    /// </summary>
    object CreateSpeedupUsedAnalytics(PlayerBuilding building, ItemData item, float timeRemaining);

    void SpeedupUsedAnalytics(object? payload);

    object CreateCardResuppliedAnalytics(string coreName, int mineralCost, int premiumCost);

    void SendCardResuppliedAnalytics(object? payload);

    void CardLeveledUpAnalytics(string name, string coreID, int level, int creditCost, int premiumCost);

    void RankUpAnalytics(PlayerData.CardUpdate card);

    void CardTokensUpdatedAnalytics(string source, int coreID, int change);

    object CreatePurchaseItemAnalytics(string source, StoreData row);

    void PurchaseNonIAPAnalytics(object? payload);

    /// <summary>How far the player's bases have come.</summary>
    void LoginEventAnalytics(int heroesBuildings, int villainsBuildings, int heroesUnderConstruction, int villainsUnderConstruction);

    /// <summary>A change of modes is over.</summary>
    void LoadScreenAnalytics(float seconds, bool isFirstMode, GameMode mode);

    void AlliancePurchaseAnalytics(int productID);

    void WorldMapNodeUnlockedAnalytics(int cost);

    void StoreOpenedAnalytics(string source, StorePage page, CurrencyType type);

    object CreateAllianceCreatedData(Faction faction, string name, int visibility, int language, int banner);

    void AllianceCreatedAnalytics(object? payload);

    /// <summary>
    /// Pairs with AllianceLeftAnalytics. Login passes wasKicked as true for a player who lost the
    /// alliance while offline.
    /// </summary>
    object CreateAllianceLeftData(bool wasKicked);

    void AllianceLeftAnalytics(object? payload);

    void AllianceJoinedAnalytics();

    void AllianceFactionChangedAnalytics();

    void AllianceDonationRequestAnalytics(int unitID);

    void AllianceDonationGivenAnalytics(object logEntry);

    void SetInitialCurrencies(long[] amounts);

    void CurrencyClientUpdateAnalytics(CurrencySource source);

    void CurrencyServerUpdateAnalytics(string source);

    void FactionChangeAnalytics();

    void BattleStartAnalytics();

    void ItemsUpdatedAnalytics(string source, string itemID, string itemName, int count);

    void NewCardGainedAnalytics(string source, int coreID);

    /// <summary>
    /// The caller has to capture stateBefore ahead of the opening, since the opening can change the
    /// crate's state.
    /// </summary>
    void CargoBoxOpenedAnalytics(LootCargo.CargoOpenedResult result, string source, LootCargo.CargoState? stateBefore);

    void BuyoutAnalytics(ServerInterface.GachaData? gacha, ServerInterface.BuyoutItemInfo? opening, bool isLastPull);
}
