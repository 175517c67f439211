using System.Collections;

namespace Ironvale.Game;

/// <summary>
/// Lets the player place new buildings, reports constructions and upgrades to the server, and updates every building each frame.
/// </summary>
public sealed partial class PlayerBaseConstructionManager : BaseLoadingBehaviour
{
    /// <summary>Buildings waiting to be spawned, oldest first.</summary>
    private readonly List<PlayerBuilding> m_NewBuildings = [];

    /// <summary>The buildings of land that was just bought. The server already counts them.</summary>
    private readonly List<PlacedBuilding> m_Promised = [];

    static PlayerBaseConstructionManager() => Host.OnReset(static () => OnBuildingConstructionComplete = null);

    /// <summary>Raised whenever a construction or upgrade ends.</summary>
    public static event Action<PlayerBuilding>? OnBuildingConstructionComplete;

    public static PlayerBaseConstructionManager? Instance
    {
        get => field.Exists() ? field : null;
        private set;
    }

    /// <summary>A new building is being placed and neither accepted nor cancelled yet.</summary>
    public bool ConstructionPending { get; private set; }

    private static List<PlayerBuilding> Buildings => PlayerData.GetPlayerBaseData().GetBuildings();

    /// <summary>There is only one builder.</summary>
    public static bool IsConstructionOrUpgradesUnderway() => GetConstructionOrUpgradeUnderway() != null;

    /// <summary>
    /// Instant constructions don't occupy the builder, nor does a finished job, which is only completed once no menu is open.
    /// </summary>
    public static PlayerBuilding? GetConstructionOrUpgradeUnderway() => Buildings.Find(static building =>
        building.IsUnderConstruction() && building.GetData().m_BuildTime > 0 && building.GetConstructionTime() > 0);

    /// <summary>Starts placing a new building; the context screen confirms or cancels it.</summary>
    /// <param name="typeID">The data id of the building's level 1.</param>
    /// <param name="canSpendHardCurrency">Pay for missing resources in Diamonds.</param>
    /// <param name="isInstant">Bought outright, with no build time.</param>
    public bool ConstructBuilding(int typeID, bool canSpendHardCurrency = false, bool isInstant = false)
    {
        if (ConstructionPending || BuildingDB.Get(typeID) is not { } row || !CanConstructBuilding(typeID) || IsConstructionOrUpgradesUnderway())
            return false;

        // A store that is open alone closes once the placement is pending, or else it would return to the card that led there.
        UI.ScreenManager screens = UI.ScreenManager.Get();
        if (screens.GetStackCount() > 1 || screens.GetTopScreen() is not (null or StoreScreen) || UnitCollection.GetIfOpen() != null)
            LeavePages();
        Vector3 place = FindAvailablePlacement(row);
        PlayerBuilding building = SpawnBuilding(typeID, place, PlayerBuilding.ConstructionState.AwaitingConfirmation)!;
        if (isInstant)
            building.SetInstantBuild();
        if (canSpendHardCurrency)
            building.SetCanSpendHardCurrency();

        // Selecting it deselects the previous building, which would cancel a pending placement.
        PlayerBaseMoveManager.Instance?.StartPlacement(building, place);
        ConstructionPending = true;
        return true;
    }

    /// <summary>
    /// Returns to the base. The store also opens above pages that cover it, and above the unit room, which has the camera and is not on the
    /// stack.
    /// </summary>
    public static void LeavePages()
    {
        UI.ScreenManager.Get().UnwindStack();
        UnitCollection.GetIfOpen()?.Leave();
    }

    /// <summary>The building is added to its base once its scene object exists.</summary>
    public PlayerBuilding? SpawnBuilding(int typeID, Vector3 position, PlayerBuilding.ConstructionState state)
    {
        PlayerBuilding? building = CreateBuilding(typeID, position, state);
        if (building != null)
            m_NewBuildings.Add(building);
        return building;
    }

    /// <summary>Keeps the places of the buildings that come with new land free until they are there.</summary>
    public void AwaitAreaBuildings(BaseAreaBuildingUnlocks land)
    {
        Reserve(land.m_BuildingUnlockID, land.GetPos1());
        Reserve(land.m_Building2UnlockID, land.GetPos2());

        void Reserve(int typeID, Vector3 position)
        {
            if (BuildingDB.Get(typeID) is { } row)
                m_Promised.Add(new PlacedBuilding(row, position.X, position.Z));
        }
    }

    /// <summary>Called when the server has not sold the land.</summary>
    public void CancelAreaBuildings(BaseAreaBuildingUnlocks land)
    {
        Release(land.GetPos1());
        Release(land.GetPos2());
    }

    /// <summary>Spawns the buildings that come with new land. If the player has left that base, they appear on the next visit.</summary>
    public static void SpawnAreaBuildings(BaseAreaBuildingUnlocks land, AreaUnlock buildings)
    {
        Spawn(land.m_BuildingUnlockID, land.GetPos1(), buildings.areaUnlock1);
        Spawn(land.m_Building2UnlockID, land.GetPos2(), buildings.areaUnlock2);

        void Spawn(int typeID, Vector3 position, ConstructBuildingResponse? built)
        {
            if (built == null || CreateBuilding(typeID, position, PlayerBuilding.ConstructionState.Completed) is not { } building)
                return;
            building.SetBuildingID(built.buildingID);
            if (Instance is { } manager && PlayerWallet.Get()!.GetPlayerFaction() == land.m_Faction)
                manager.m_NewBuildings.Add(building);
            else
                PlayerData.GetPlayerBaseData().AddBuilding(building);
        }
    }

    /// <summary>Confirms the placement. The server deducts the price.</summary>
    public void ConfirmConstruction()
    {
        if (!ConstructionPending || PlayerBaseMoveManager.Instance?.SelectedBuilding is not { } building)
            return;
        if (IsConstructionOrUpgradesUnderway() || !CanPay(building.GetTypeID(), building.CanSpendHardCurrency, building))
        {
            CancelConstruction();
            return;
        }

        ConstructionPending = false;
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.BUILDING_PLACE);
        building.ConfirmConstruction();
        if (building.GetData().m_Role != BuildingRole.Wall)
            return;

        // The construction request also saves its connections.
        TTNetwork.WriteNetworkState();
        if (!CanBuild(building) || !CanPay(building.GetTypeID()))
            return;

        // Walls are placed in quick succession: the next post follows before the server has assigned this one an id.
        building.SetBuildingID(CardData.INVALID_ID);
        ConstructBuilding(building.GetTypeID());
    }

    public void CancelConstruction()
    {
        if (!ConstructionPending)
            return;
        ConstructionPending = false;
        if (PlayerBaseMoveManager.Instance?.SelectedBuilding is { } building)
        {
            m_NewBuildings.Remove(building);
            building.DestroyBuilding();
        }

        PlayerBaseMoveManager.Instance?.OnConstructionCanceled();
    }

    /// <summary>Runs one update immediately.</summary>
    public void ForcePostLoadUpdate() => PostLoadUpdate();

    internal static void VerifyConstructionCompleted(PlayerBuilding building, bool notifyServer)
    {
        if (notifyServer)
            ServerInterface.Get()?.VerifyCompletion(building);
        else
            ServerInterface.GetAchievementList();
        PlayerWallet.Get()?.AwardXP(building.GetData().m_PlayerXP);
        EventProgressionHandler.HandleBuildingUpgrade(building);
        OnBuildingConstructionComplete?.Invoke(building);
    }

    protected override void WhenCreated() => Instance = this;

    /// <summary>Buildings that came with new land join the base even if the player leaves before they are spawned.</summary>
    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        foreach (PlayerBuilding granted in m_NewBuildings.Where(static building => building.IsCompleted()))
            PlayerData.GetPlayerBaseData().AddBuilding(granted);
    }

    protected override IEnumerator LoadingUpdate()
    {
        yield return Wait.Until(static () => PlayerBasePrefabLoader.Instance is { IsLoadingFinished: true });
    }

    protected override void AllLoadingPassesFinished()
    {
        foreach (PlayerBuilding building in Buildings)
        {
            if (PlayerBasePrefabLoader.Instance!.Spawn(building, addBuilding: false) is not { } unit)
                continue;
            building.SetUnit(unit);
            building.ResumeCelebration();
            if (building.IsUnderConstruction())
                SpawnConstructionSite(building);
        }

        TTNetwork.ReadNetworkState();
        SkirtManager.Get()?.CreateSkirts(forceBatch: true);
    }

    protected override void PostLoadUpdate()
    {
        PlayerBuilding? busy = null;

        // Copied, because updates may add or remove buildings.
        foreach (PlayerBuilding building in Buildings.ToArray())
        {
            if (PostLoadUpdateBuilding(building))
                busy = building;
        }

        if (busy == null)
            BuildingBars.Get()?.HideConstruction();
        else
            BuildingBars.Get()?.ShowConstruction(busy, 1 - busy.GetConstructionPercent(), busy.GetConstructionTime());
        SpawnNextBuilding();
    }

    /// <returns>True if it is being built.</returns>
    private static bool PostLoadUpdateBuilding(PlayerBuilding building)
    {
        building.Update();
        switch (building.GetConstructionState())
        {
            case PlayerBuilding.ConstructionState.UnderConstruction:
                return building.GetData().m_BuildTime > 0;
            case PlayerBuilding.ConstructionState.UpgradeConfirmed when building.UpgradeBuilding():
                NotifyServerOnUpgrade(building);
                break;
            case PlayerBuilding.ConstructionState.ConstructionConfirmed:
                NotifyServerOnConstruction(building);
                break;
        }

        return false;
    }

    private static void NotifyServerOnConstruction(PlayerBuilding building)
    {
        Begin(building);
        ServerInterface.Get()?.StartConstruction(building);
    }

    private static void NotifyServerOnUpgrade(PlayerBuilding building)
    {
        Begin(building);
        if (!building.IsInstantBuilding && building.GetUnit() is { } unit)
            ShowStart(building.GetData(), unit);
        ServerInterface.Get()?.StartUpgrade(building, building.GetData().m_FullName);
    }

    /// <summary>What was paid flies to the building.</summary>
    private static void ShowStart(BuildingData next, BuildingUnitPlayerBase unit)
    {
        unit.StartWork();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.BUILDING_PLACE);
        if (next.m_CostResourceOil > 0)
            UI.WorldUINotificationManager.Get()?.SpawnPayment(CurrencyType.Oil, unit.Transform);
        if (next.m_CostResourceIntel > 0)
            UI.WorldUINotificationManager.Get()?.SpawnPayment(CurrencyType.Gold, unit.Transform);
    }

    private static PlayerBuilding? CreateBuilding(int typeID, Vector3 position, PlayerBuilding.ConstructionState state)
    {
        if (BuildingDB.Get(typeID) is not { } row)
            return null;
        var building = new PlayerBuilding();
        building.InitializeWithType(typeID, state);
        building.SetPosition(position);
        PlayerBasePrefabLoader.Instance?.LoadUnitModel(row);
        return building;
    }

    private static void Begin(PlayerBuilding building)
    {
        building.BeginConstruction();
        SpawnConstructionSite(building);
    }

    /// <summary>Spawns at most one per frame, and only when its assets are loaded.</summary>
    private void SpawnNextBuilding()
    {
        if (m_NewBuildings.Count == 0 || PlayerBasePrefabLoader.Instance?.IsReady(m_NewBuildings[0].GetData()) != true)
            return;
        PlayerBuilding building = m_NewBuildings[0];
        m_NewBuildings.RemoveAt(0);
        if (PlayerBasePrefabLoader.Instance.Spawn(building, addBuilding: true) is not { } unit)
            return;
        building.SetUnit(unit);
        if (building.IsUnderConstruction())
            SpawnConstructionSite(building);
        Release(building.GetPosition());
        PlayerBaseMoveManager.Instance?.OnNewBuildingConstructed(building);
    }

    private void Release(Vector3 position) => m_Promised.RemoveAll(promised => promised.GetFootprint().GetDepth(position.X, position.Z) > 0);

    private static void SpawnConstructionSite(PlayerBuilding building)
    {
        if (building.GetData().m_BuildTime <= 0 || PlayerBasePrefabLoader.Instance?.GetConstructionSitePrefab(building.GetData()) is not { } site)
            return;
        if (building.GetUnit() is { } unit)
            unit.SetConstructionSite(World.Copy(site));
        else
            Log.Error($"Could not find unit with ID: {LocUtil.Localize(building.GetData().m_TextName)}/{building.GetBuildingID()}");
    }
}
