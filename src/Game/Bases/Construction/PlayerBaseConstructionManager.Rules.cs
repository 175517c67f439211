using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>What may be built, what it costs, and where it fits.</summary>
public sealed partial class PlayerBaseConstructionManager
{
    private const int MAX_RINGS = 99;

    /// <summary>Where a new player's first building is initially placed.</summary>
    private static readonly Vector3 s_FirstPlace = new(-7.5f, 0, -17.5f);

    private static readonly Vector3[] s_Neighbours = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ];

    /// <summary>How many buildings the base may have.</summary>
    public static BuildingLimits Limits => new(DBManager.Tables, BraskUtil.GetPlayerHQLevel(), PlayerWallet.Get()!.GetAreaUnlockLevel());

    /// <summary>Returns the price as sixteen amounts, indexed by wallet slot.</summary>
    /// <param name="typeID">The building's data id.</param>
    /// <param name="canSpendHardCurrency">Convert missing resources to Diamonds.</param>
    public static long[] GetConstructionCosts(int typeID, bool canSpendHardCurrency)
    {
        var costs = new long[(int)FactionCurrency.NumTypes];
        if (BuildingDB.Get(typeID) is not { } row)
            return costs;
        Add(CurrencyType.Oil, row.m_CostResourceOil);
        Add(CurrencyType.Gold, row.m_CostResourceIntel);
        return costs;

        void Add(CurrencyType type, int cost)
        {
            int missing = canSpendHardCurrency ? (int)Math.Max(cost - CurrencyManager.Instance.GetFreeAmountOf(type), 0) : 0;
            costs[(int)BraskUtil.ConvertCurrency(type)] = cost - missing;
            costs[(int)FactionCurrency.HardCurrency] += BraskUtil.ExchangeToHardCurrency(type, missing);
        }
    }

    /// <summary>The number of buildings of this kind in the base, whatever their level, and of those that come with land just bought.</summary>
    public static int GetBuiltCountForType(int typeID)
    {
        int coreID = BraskUtil.IDToCore(typeID);
        return Buildings.Count(building => building.GetData().m_CoreID == coreID && !building.IsConstructionAwaitingConfirmation())
            + (Instance?.m_Promised.Count(promised => promised.Building.m_CoreID == coreID) ?? 0);
    }

    /// <summary>True if the player and headquarters levels are high enough and the building limit has not been reached.</summary>
    public static bool CanConstructBuilding(int typeID) =>
        BuildingDB.Get(typeID) is { } row && MeetsRequirements(row) && IsBelowLimit(row);

    /// <summary>True if the limit allows another building of this kind.</summary>
    public static bool CanBuild(PlayerBuilding? building) => building is { HasData: true } && IsBelowLimit(building.GetData());

    public static bool CanUpgrade(PlayerBuilding? building) =>
        building is { HasData: true } && building.IsCompleted() && building.GetData().GetNextLevelData() is { } next && MeetsRequirements(next);

    /// <summary>True if nothing is missing for the next level, neither its price nor the builder.</summary>
    public static bool CanUpgradeAtOnce(PlayerBuilding building) =>
        building.HasData && building.GetData().GetNextLevelData() is { } next
        && CurrencyManager.Instance.CanAffordCost(CurrencyType.Oil, next.m_CostResourceOil)
        && CurrencyManager.Instance.CanAffordCost(CurrencyType.Gold, next.m_CostResourceIntel)
        && CanUpgrade(building)
        && !IsConstructionOrUpgradesUnderway();

    /// <summary>True for a store that is full or too small for the price of the next headquarters.</summary>
    public static bool IsStoreTooSmall(PlayerBuilding building)
    {
        if (!DBManager.Tables.ResourceStorage.TryGet(building.GetData().m_FullName, out ResourceStorage? store))
            return false;
        BuildingData? headquarters = Buildings.FirstOrDefault(static other => other.IsHQ())?.GetData().GetNextLevelData();
        int price = store.m_ResourceType switch
        {
            CurrencyType.Oil => headquarters?.m_CostResourceOil ?? 0,
            CurrencyType.Gold => headquarters?.m_CostResourceIntel ?? 0,
            _ => 0,
        };
        return BraskUtil.OverMaxStorageCapacity(store.m_ResourceType) || price > PlayerBase.GetStorageCapacityForType(store.m_ResourceType);
    }

    /// <summary>True if the position is on unlocked land, on the right terrain and clear of other buildings.</summary>
    /// <param name="location">The building's centre.</param>
    /// <param name="areaUnlock">The number of areas bought.</param>
    /// <param name="dragBuilding">The building itself, if it already exists.</param>
    public static bool ValidateLocation(Vector3 location, Quaternion rotation, BuildingData data, int areaUnlock, PlayerBuilding? dragBuilding = null)
    {
        Footprint place = GetFootprint(location, BraskUtil.GridDimensionsToWorld(data.GetDimensions(), rotation));
        return BaseLand.Fits(data, location.X, location.Z, areaUnlock)
            && Instance?.m_Promised.Exists(promised => place.Overlaps(promised.GetFootprint())) != true
            && !Buildings.Exists(other => other != dragBuilding && other.GetUnit() is { } unit
                && place.Overlaps(GetFootprint(unit.GetGridPosition(), unit.GetDimensions())));
    }

    /// <summary>Walls are placed in quick succession; the costs of one that was confirmed in this frame count as spent.</summary>
    /// <param name="typeID">The data id of a new building.</param>
    /// <param name="canSpendHardCurrency">Convert missing resources to Diamonds.</param>
    /// <param name="building">The building itself, if it already exists.</param>
    private static bool CanPay(int typeID, bool canSpendHardCurrency = false, PlayerBuilding? building = null)
    {
        long[] costs = GetConstructionCosts(typeID, canSpendHardCurrency);
        IEnumerable<PlayerBuilding> unpaid = canSpendHardCurrency ? [] : Buildings.Where(other => other != building && other.IsConstructionConfirmed());
        foreach (PlayerBuilding before in unpaid)
            costs = [.. costs.Zip(GetConstructionCosts(before.GetTypeID(), before.CanSpendHardCurrency), static (one, other) => one + other)];
        return CurrencyManager.Instance.CanAffordCosts(costs);
    }

    private static Footprint GetFootprint(Vector3 center, Vector2 size) =>
        new(center.X - (size.X / 2), center.Z - (size.Y / 2), center.X + (size.X / 2), center.Z + (size.Y / 2));

    private static bool MeetsRequirements(BuildingData row) =>
        PlayerWallet.Get() is { } wallet && wallet.GetPlayerLevel() >= row.m_PlayerUnlockReq && BraskUtil.GetPlayerHQLevel() >= row.m_HQUnlockReq;

    private static bool IsBelowLimit(BuildingData row) => GetBuiltCountForType(row.m_ID) < Limits.Get(row);

    /// <summary>Finds the free position nearest to the view's centre, preferably unobscured and with space all around.</summary>
    private static Vector3 FindAvailablePlacement(BuildingData row)
    {
        Vector3 start = PlayerWallet.Get()!.HasTutorialKey(TutorialKey.FirstBuilding)
            ? Util.ViewportToGround(new Vector2(0.5f, 0.5f), BraskUtil.GetMainCamera())
            : s_FirstPlace;
        start = BraskUtil.ClampPositionToGrid(start, row.GetGridWidth(), row.GetGridDepth());
        if (BuildingAddOnBehaviour.FindValidPlacement(row, start, out Vector3 slot) || TTNetwork.FindValidPlacement(row, start, out slot))
            return slot;

        Footprint[] reserved = BuildingAddOnBehaviour.GetReservedLand();
        Vector3[] free =
        [
            .. GetPlacesAround(start).Where(place => IsFree(row, place)).OrderBy(place => Covers(row, place, reserved)),
        ];
        if (free.Length > 0)
            return free.Where(place => !Covers(row, place, reserved) && IsClear(row, place)).Append(free[0]).First();
        Log.Error($"PlayerBase.FindAvailablePlacement() Failed to find a valid placement for building {row.m_FullName}");
        return Vector3.Zero;
    }

    /// <summary>Finds the place nearest to a spot to which a building can move; it never overlaps the present one. Null if there is none.</summary>
    internal static Vector3? FindNewPlace(PlayerBuilding building, Vector3 spot)
    {
        BuildingData row = building.GetData();
        Footprint[] reserved = BuildingAddOnBehaviour.GetReservedLand();
        spot = BraskUtil.ClampPositionToGrid(spot, row.GetGridWidth(), row.GetGridDepth());
        return GetPlacesAround(spot).Prepend(spot).Where(place => IsFree(row, place) && !Covers(row, place, reserved))
            .Cast<Vector3?>().FirstOrDefault();
    }

    /// <summary>True if a new building, or a wall that it would get, takes any of this land.</summary>
    internal static bool Covers(BuildingData row, Vector3 place, Footprint[] land) =>
        land.Any(Footprint.Of(row, place.X, place.Z).Overlaps) || (row.m_Role == BuildingRole.Wall && TTNetwork.WouldWallOff(place, land));

    private static bool IsFree(BuildingData row, Vector3 place) =>
        ValidateLocation(place, Quaternion.Identity, row, PlayerWallet.Get()!.GetAreaUnlockLevel()) && TTNetwork.ValidatePosition(null, row, place);

    private static bool IsClear(BuildingData row, Vector3 place)
    {
        Vector2 reach = row.GetDimensions() / 2;
        return s_Neighbours.All(way => IsFree(row, place + way))
            && s_Neighbours.All(way => PlayerBaseMoveManager.IsInSight(place + (way * new Vector3(reach.X, 0, reach.Y))));
    }

    private static IEnumerable<Vector3> GetPlacesAround(Vector3 start) => Rings().Select(step => start + new Vector3(step.X, 0, step.Z));

    /// <summary>Enumerates cells in rings around the start, from the middle of each side to the corners.</summary>
    private static IEnumerable<(int X, int Z)> Rings()
    {
        for (int ring = 1; ring <= MAX_RINGS; ring++)
        {
            for (int step = 0; step <= ring; step++)
            {
                foreach (int side in new[] { -1, 1 })
                {
                    yield return (side * ring, side * step);
                    if (step != ring)
                        yield return (side * step, side * ring);
                    if (step > 0)
                        yield return (-side * ring, side * step);
                    if (step > 0 && step != ring)
                        yield return (-side * step, side * ring);
                }
            }
        }
    }
}
