namespace Ironvale.Game;

/// <summary>Buildings: constructing, upgrading, speeding up, moving, collecting, and new land.</summary>
public sealed partial class ServerInterface
{
    /// <summary>The building whose speed-up awaits its answer, 0 when none.</summary>
    private int m_SpeedUpBuildingID;

    public bool IsSpeedUpPending() => m_SpeedUpBuildingID != 0;

    public void StartConstruction(PlayerBuilding building)
    {
        Vector3 position = building.GetPosition();
        Ask<PlayerBuilding, ConstructBuildingResponse>(
            Routes.USER_BASE_START_CONSTRUCTION,
            Body(
                ("buildingType", building.GetData().m_FullName),
                ("x", position.X),
                ("y", position.Y),
                ("z", position.Z),
                ("json", PlayerData.GetPlayerBaseData().GetExtraData()),
                ("instantBuild", Flag(building.IsInstantBuilding)),
                ("topUp", Flag(building.CanSpendHardCurrency))),
            building,
            OnStartConstruction);
    }

    public void StartUpgrade(PlayerBuilding building, string upgradeID)
    {
        building.IsUpgradeUnreported = true;
        Vector3 position = building.GetPosition();
        Ask<PlayerBuilding, BuildingUpgradeResponse>(
            Routes.USER_BASE_START_UPGRADE,
            Body(
                ("id", building.GetBuildingID()),
                ("buildingType", upgradeID),
                ("x", position.X),
                ("z", position.Z),
                ("instantBuild", Flag(building.IsInstantBuilding)),
                ("topUp", Flag(building.CanSpendHardCurrency))),
            building,
            OnStartUpgrade);
        Features.Analytics?.BuildingUpgradeStartedAnalytics(building);
    }

    /// <summary>The price falls by the second: the server takes what the player has agreed to.</summary>
    public void VerifyCompletion(PlayerBuilding building) => Ask<PlayerBuilding, PlayerData.BuildingCompletionUpdate>(
        Routes.USER_BASE_COMPLETE_CONSTRUCTION,
        Body(
            ("id", building.GetBuildingID()),
            ("instant_build", Flag(building.IsInstantComplete)),
            ("gemCost", building.CalculateInstantCompleteCost())),
        building,
        OnVerifyCompletion);

    public void VerifyAreaUnlock(BaseAreaBuildingUnlocks land) => Ask<BaseAreaBuildingUnlocks, PlayerData.AreaUnlockUpdate>(
        Routes.USER_BASE_PURCHASE_BASE_AREA, Body(("baseAreaLevel", land.m_AreaUnlockLevel)), land, OnVerifyAreaUnlock);

    /// <summary>Only one speed-up may wait at a time.</summary>
    public void SpeedUpBuilding(PlayerBuilding building, ItemData item, float timeRemaining)
    {
        if (IsSpeedUpPending())
        {
            Log.Error("ServerInterface.SpeedUpBuilding() Waiting for a speed up to finish");
            return;
        }

        m_SpeedUpBuildingID = building.GetBuildingID();
        Ask(new RPCRequestResponseWithCache<SpeedUp, SpeedUpResponse>(
            Routes.USER_BASE_ITEM_SPEEDUP,
            Body(("id", building.GetBuildingID()), ("speedup_core_id", item.ID)),
            new SpeedUp(building, item, Features.Analytics?.CreateSpeedupUsedAnalytics(building, item, timeRemaining)),
            OnSpeedUpBuilding,
            WhenRefused(ClearPendingSpeedUp)));
    }

    /// <summary>Of a building that the server can't name yet, the move is told as soon as it can.</summary>
    public void ReportBuildingMove(PlayerBuilding building)
    {
        building.IsMoveUnreported = !building.HasServerID;
        if (building.IsMoveUnreported)
            return;
        Vector3 position = building.GetPosition();
        Ask(Routes.USER_BASE_MOVE_BUILDING, Json.Write(new MoveBuilding
        {
            id = building.GetBuildingID(),
            x = position.X,
            z = position.Z,
            json = PlayerData.GetPlayerBaseData().GetExtraData(),
        }));
    }

    public void CollectResources(PlayerBuilding building) => Ask<AdjustCurrencyResponse>(
        Routes.USER_BASE_COLLECT_RESOURCE, Body(("id", building.GetBuildingID())), static reply =>
        {
            SetCurrenciesIfPresent(CurrencySource.collect_resources, reply.cur);
            return true;
        });

    /// <summary>A new session begins without a pending speed-up.</summary>
    public void ClearPendingSpeedUp() => m_SpeedUpBuildingID = 0;

    private static int Flag(bool value) => value ? 1 : 0;

    private static bool OnStartConstruction(PlayerBuilding building, ConstructBuildingResponse reply)
    {
        building.SetBuildingID(reply.buildingID);
        if (building.IsMoveUnreported)
            Get()?.ReportBuildingMove(building);
        SetCurrenciesIfPresent(CurrencySource.start_construction, reply.cur);
        if (reply.state != 0)
        {
            building.StartConstructionTimer();
            Notify(building, "{0} {1}.", "Text_NOTIFY_ConstructionComplete");
        }
        else
        {
            building.SetConstructionComplete();
        }

        Features.Analytics?.BuildingUpgradeStartedAnalytics(building);
        return true;
    }

    private static bool OnStartUpgrade(PlayerBuilding building, BuildingUpgradeResponse reply)
    {
        // The request may have come late: the server counts from then.
        building.IsUpgradeUnreported = false;
        if (building.IsUnderConstruction())
            building.StartConstructionTimer();
        Notify(building, "{0} {1}", "Text_NOTIFY_UpgradeComplete");
        SetCurrenciesIfPresent(CurrencySource.start_upgrade, reply.cur);
        return true;
    }

    /// <summary>For the end of the work. The building already has the row of the level it is going to have.</summary>
    private static void Notify(PlayerBuilding building, string form, string text)
    {
        int seconds = (int)(building.GetData().m_BuildTime * 60);
        if (seconds > 0 && building.IsUnderConstruction() && !building.IsInstantBuilding)
            Features.Breadcrumbs?.SetLocalNotification(string.Format(form, LocUtil.Localize(building.GetData().m_TextName), LocUtil.Localize(text)), seconds);
    }

    private bool OnVerifyCompletion(PlayerBuilding building, PlayerData.BuildingCompletionUpdate reply)
    {
        SetCurrenciesIfPresent(CurrencySource.complete_construction, reply.cur);
        m_SpeedUpBuildingID = 0;
        return UpdateAchievables(reply.achievables);
    }

    private static bool OnVerifyAreaUnlock(BaseAreaBuildingUnlocks land, PlayerData.AreaUnlockUpdate reply)
    {
        if (reply.areaUnlock == null)
        {
            Log.Error("ServerInterface.OnVerifyAreaUnlock() Area unlock is null");
            return false;
        }

        if (!UpdateAchievables(reply.achievables))
            return false;
        SetCurrenciesIfPresent(CurrencySource.complete_area_unlock, reply.cur);
        PlayerBaseConstructionManager.SpawnAreaBuildings(land, reply.areaUnlock);
        return true;
    }

    /// <summary>The end of another building's work may have ended the wait already, so the request knows its building.</summary>
    private bool OnSpeedUpBuilding(SpeedUp used, SpeedUpResponse reply)
    {
        // The work was over before the server heard of the item, and it was not taken.
        if (reply.speedupAmount == 0)
            PlayerWallet.Get()?.GetItems().Add(used.Item, 1);
        used.Building.DoSpeedUp(reply.speedupAmount);
        m_SpeedUpBuildingID = 0;
        Features.Analytics?.SpeedupUsedAnalytics(used.Analytics);
        GetAchievementList();
        return true;
    }

    private readonly record struct SpeedUp(PlayerBuilding Building, ItemData Item, object? Analytics);

    private sealed class MoveBuilding
    {
        public int id;
        public float x;
        public float z;
        public PlayerBaseData.ExtraData? json;
    }

    public class ConstructBuildingResponse : BaseServerResponse
    {
        public int state;
        public int buildingID;
        public long[]? cur;
    }

    public class BuildingUpgradeResponse : BaseServerResponse
    {
        public long[]? cur;
        public AreaUnlock? areaUnlock;
    }

    /// <summary>The buildings that come with new land.</summary>
    public class AreaUnlock : BaseServerResponse
    {
        public ConstructBuildingResponse? areaUnlock1;
        public ConstructBuildingResponse? areaUnlock2;
    }

    public class SpeedUpResponse : BaseServerResponse
    {
        public int speedupAmount;
    }

    public class AdjustCurrencyResponse : BaseServerResponse
    {
        public long[]? cur;
    }
}
