/*
 * Sends the player's base actions to the server and applies the replies to buildings, land and
 * currencies. StartConstruction, StartUpgrade, VerifyCompletion and VerifyAreaUnlock pass the
 * building or land along with the request, and the matching handler gets it back with the reply.
 * Construction and land purchases also hand over a reservation of their price through SendPaid.
 * Speed-ups are guarded by m_SpeedUpBuildingID, which is set on sending and returned to 0 by a
 * reply, a refusal, a completion or a new session. A construction has to be sent before a move of
 * the same building, since its reply supplies the id.
 */
namespace Ironvale.Game;

/// <summary>Buildings: constructing, upgrading, speeding up, moving, collecting, new land, and what raids have taken.</summary>
public sealed partial class ServerInterface
{
    /// <summary>The building with a pending speed-up request, or 0.</summary>
    private int m_SpeedUpBuildingID;

    public bool IsSpeedUpPending() => m_SpeedUpBuildingID != 0;

    /// <summary>
    /// Identifies the building by type and position, because its id comes only with the reply. The
    /// Oil and Gold prices are reserved separately, and their sum goes with the request.
    /// </summary>
    public void StartConstruction(PlayerBuilding building)
    {
        Vector3 position = building.GetPosition();
        BuildingData row = building.GetData();
        CurrencyManager wallet = CurrencyManager.Instance;
        SendPaid<PlayerBuilding, ConstructBuildingResponse>(
            Routes.USER_BASE_START_CONSTRUCTION,
            BuildJson(new StartConstructionRequest
            {
                buildingType = row.m_FullName,
                x = position.X,
                y = position.Y,
                z = position.Z,
                json = PlayerData.GetPlayerBaseData().GetExtraData(),
                instantBuild = building.IsInstantBuilding,
                topUp = building.CanSpendHardCurrency,
            }),
            building,
            OnStartConstruction,
            wallet.Reserve(CurrencyType.Oil, row.m_CostResourceOil) + wallet.Reserve(CurrencyType.Gold, row.m_CostResourceIntel));
    }

    public void StartUpgrade(PlayerBuilding building, string upgradeID)
    {
        // Set before sending and cleared in OnStartUpgrade, so the flag covers the whole time in
        // which the server's answer is outstanding.
        building.IsUpgradeUnreported = true;
        Vector3 position = building.GetPosition();
        // Unlike a construction, this passes no reservation. The building keeps its id, and the
        // type sent is that of the level to reach.
        Send<PlayerBuilding, BuildingUpgradeResponse>(
            Routes.USER_BASE_START_UPGRADE,
            BuildJson(new StartUpgradeRequest
            {
                id = building.GetBuildingID(),
                buildingType = upgradeID,
                x = position.X,
                z = position.Z,
                instantBuild = building.IsInstantBuilding,
                topUp = building.CanSpendHardCurrency,
            }),
            building,
            OnStartUpgrade);
        // Reported on sending, as the id is already known. A new construction is reported in its
        // reply handler instead.
        BraskAnalyticsManager.Instance?.BuildingUpgradeStartedAnalytics(building);
    }

    /// <summary>The price drops every second, so the request carries the price that the player agreed to.</summary>
    public void VerifyCompletion(PlayerBuilding building) => Send<PlayerBuilding, BuildingCompletionUpdate>(
        Routes.USER_BASE_COMPLETE_CONSTRUCTION,
        BuildJson(new VerifyCompletionRequest
        {
            id = building.GetBuildingID(),
            instant_build = building.IsInstantComplete,
            gemCost = building.CalculateInstantCompleteCost(),
        }),
        building,
        OnVerifyCompletion);

    /// <summary>
    /// The price is reserved in Metal from the land's m_CostMinerals. The reply decides whether the
    /// unlock stands or is reverted, see OnVerifyAreaUnlock.
    /// </summary>
    public void VerifyAreaUnlock(BaseAreaBuildingUnlocks land, bool topUp) => SendPaid<BaseAreaBuildingUnlocks, AreaUnlockUpdate>(
        Routes.USER_BASE_PURCHASE_BASE_AREA,
        BuildJson(new VerifyAreaUnlockRequest { baseAreaLevel = land.m_AreaUnlockLevel, topUp = topUp }),
        land,
        OnVerifyAreaUnlock,
        CurrencyManager.Instance.Reserve(CurrencyType.Metal, land.m_CostMinerals));

    /// <summary>Only one speed-up request may be pending at a time.</summary>
    public void SpeedUpBuilding(PlayerBuilding building, ItemData item, float timeRemaining)
    {
        // A second request would overwrite the pending id, so it is dropped with an error and
        // nothing is sent.
        if (IsSpeedUpPending())
        {
            Log.Error("ServerInterface.SpeedUpBuilding() Waiting for a speed up to finish");
            return;
        }

        // Must be set before sending, so that IsSpeedUpPending is already true while the request
        // is on its way.
        m_SpeedUpBuildingID = building.GetBuildingID();
        // The analytics payload is created now, while timeRemaining still describes the
        // construction before the speed-up, and is reported once the reply arrives. A refusal has
        // to clear the pending id too, or later speed-ups would go on being turned away.
        Send(new RPCRequestResponseWithCache<SpeedUp, SpeedUpResponse>(
            Routes.USER_BASE_ITEM_SPEEDUP,
            BuildJson(new SpeedUpBuildingRequest { id = building.GetBuildingID(), speedup_core_id = item.ID }),
            new SpeedUp(building, item, BraskAnalyticsManager.Instance?.CreateSpeedupUsedAnalytics(building, item, timeRemaining)),
            OnSpeedUpBuilding,
            WhenRefused(ClearPendingSpeedUp)));
    }

    /// <summary>A new building has no server id until its construction request, which is sent before this one, has been answered.</summary>
    public void ReportBuildingMove(PlayerBuilding building)
    {
        // The position is captured at the time of the call, whereas the id and the extra data are
        // read only when the body is built. Reading the id here could send a new building's move
        // without a valid one.
        Vector3 position = building.GetPosition();
        Send(new RPCRequest(Routes.USER_BASE_MOVE_BUILDING)
        {
            BuildJsonLate = () => BuildJson(new MoveBuilding
            {
                id = building.GetBuildingID(),
                x = position.X,
                z = position.Z,
                json = PlayerData.GetPlayerBaseData().GetExtraData(),
            }),
        });
    }

    public void CollectResources(PlayerBuilding building) => Send<AdjustCurrencyResponse>(
        Routes.USER_BASE_COLLECT_RESOURCE, BuildJson(new CollectResourcesRequest { id = building.GetBuildingID() }), static reply =>
        {
            // The new balances come from the reply; nothing is added up locally.
            SetCurrenciesIfPresent(CurrencySource.collect_resources, reply.cur);
            GetAchievementList();
            return true;
        });

    /// <summary>
    /// Sends no body and leaves the reply entirely to the caller's function.
    /// </summary>
    public static void GetAttackResults(Func<AttackResultsResponse, bool> processAttacks) =>
        Send(Routes.USER_BASE_PROCESS_STOLEN_RESOURCE, null, processAttacks);

    public static void CompleteCreditCollection(Func<CreditCollectionsResponse, bool> processCollectCredits) =>
        Send(Routes.USER_BASE_COLLECT_RESOURCE_BOAT, null, processCollectCredits);

    /// <summary>Called when a new session starts.</summary>
    public void ClearPendingSpeedUp() => m_SpeedUpBuildingID = 0;

    private static bool OnStartConstruction(PlayerBuilding building, ConstructBuildingResponse reply)
    {
        // Comes first, because the analytics below and requests whose body is built late, such as
        // a move, read this id.
        building.SetBuildingID(reply.buildingID);
        SetCurrenciesIfPresent(CurrencySource.start_construction, reply.cur);
        // Any state other than 0 means that building time remains, so the timer starts and a
        // notification is scheduled. A missing state counts as 0, and the building is completed at
        // once.
        if (reply.state is not (null or 0))
        {
            building.StartConstructionTimer();
            Notify(building, "Text_NOTIFY_ConstructionForm", "Text_NOTIFY_ConstructionComplete");
        }
        else
        {
            building.SetConstructionComplete();
            EventProgressionHandler.HandleBuildingUpgrade(building);
            GetAchievementList();
        }

        BraskAnalyticsManager.Instance?.BuildingUpgradeStartedAnalytics(building);
        return true;
    }

    private static bool OnStartUpgrade(PlayerBuilding building, BuildingUpgradeResponse reply)
    {
        // The request may have been delayed, and the server counts from its arrival.
        building.IsUpgradeUnreported = false;
        // Restarts the countdown from now to match the server. A building that is no longer under
        // construction is left alone, as the timer would put a finished one back to work.
        if (building.IsUnderConstruction())
            building.StartConstructionTimer();
        Notify(building, "Text_NOTIFY_UpgradeForm", "Text_NOTIFY_UpgradeComplete");
        SetCurrenciesIfPresent(CurrencySource.start_upgrade, reply.cur);
        return true;
    }

    /// <summary>Schedules the completion notification. The building already has the data of its new level.</summary>
    private static void Notify(PlayerBuilding building, string form, string text)
    {
        // Build times are in minutes: 5 gives 300 seconds. The cast drops fractions, so anything
        // under one second becomes 0 and schedules nothing.
        int seconds = (int)(building.GetData().m_BuildTime * 60);
        if (seconds > 0 && building.IsUnderConstruction() && !building.IsInstantBuilding)
            BreadcrumbManager.SetLocalNotification(LocUtil.Localize(form, LocUtil.Localize(building.GetData().m_TextName), LocUtil.Localize(text)), seconds);
    }

    private bool OnVerifyCompletion(PlayerBuilding building, BuildingCompletionUpdate reply)
    {
        SetCurrenciesIfPresent(CurrencySource.complete_construction, reply.cur);
        // Done for whichever building was completed, so the next speed-up can be sent.
        m_SpeedUpBuildingID = 0;
        return UpdateAchievables(reply.achievables);
    }

    /// <summary>
    /// Applies the server's verdict on a land purchase. Without unlock data, or if the achievables
    /// can't be updated, it returns false before balances or land are touched.
    /// </summary>
    private static bool OnVerifyAreaUnlock(BaseAreaBuildingUnlocks land, AreaUnlockUpdate reply)
    {
        if (reply.areaUnlock == null)
        {
            Log.Error("ServerInterface.OnVerifyAreaUnlock() Area unlock is null");
            return false;
        }

        if (!UpdateAchievables(reply.achievables))
            return false;
        SetCurrenciesIfPresent(CurrencySource.complete_area_unlock, reply.cur);
        // The server's level wins. If level 4 was bought and the reply says 3, the unlock is
        // reverted to 3; with 4 or more, the buildings of the new land are spawned.
        if (reply.baseAreaLevel < land.m_AreaUnlockLevel)
            BaseZoneUnlockManager.RevertUnlock(land, (int)reply.baseAreaLevel);
        else
            PlayerBaseConstructionManager.SpawnAreaBuildings(land, reply.areaUnlock);
        return true;
    }

    /// <summary>
    /// The request carries its building, because another building's completion may already have cleared the pending id.
    /// </summary>
    private bool OnSpeedUpBuilding(SpeedUp used, SpeedUpResponse reply)
    {
        // The construction ended before the request arrived, so the item was not consumed.
        if (reply.speedupAmount == 0)
            PlayerWallet.Get()?.GetItems().Add(used.Item, 1);
        // Also called with 0, after the item has been given back.
        used.Building.DoSpeedUp(reply.speedupAmount);
        m_SpeedUpBuildingID = 0;
        BraskAnalyticsManager.Instance?.SpeedupUsedAnalytics(used.Analytics);
        GetAchievementList();
        return true;
    }

    /// <summary>
    /// What the reply handler needs from the time of the request.
    /// </summary>
    private readonly record struct SpeedUp(PlayerBuilding Building, ItemData Item, AnalyticsPayload? Analytics);
}
