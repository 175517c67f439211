namespace Ironvale.Rules;

/// <summary>The three places around a store where the producers of its currency stand.</summary>
public static class AddOnSlots
{
    public const float DISTANCE = 3.5f;

    /// <summary>How far from its slot an attached building may be.</summary>
    private const float TOLERANCE = 0.101f;

    private static readonly (float X, float Z)[] s_Offsets = [(0, DISTANCE), (-DISTANCE, 0), (0, -DISTANCE)];

    /// <summary>Producers stand in slots, except those of Gold.</summary>
    public static bool NeedsSlot(DesignTables tables, BuildingData building) =>
        GetProduct(tables, building) is not (CurrencyType.None or CurrencyType.Gold);

    /// <summary>A store of the building's currency has a slot at this place. Whether it is free is a question of overlap.</summary>
    public static bool IsSlot(DesignTables tables, BuildingData building, float x, float z, IEnumerable<PlacedBuilding> others)
    {
        CurrencyType product = GetProduct(tables, building);
        return others.Any(store =>
            tables.ResourceStorage.Get(store.Building.m_FullName)?.m_ResourceType == product
            && s_Offsets.Any(offset => IsNear(store.X + offset.X - x, store.Z + offset.Z - z)));
    }

    /// <summary>Where the producers of a store stand.</summary>
    public static IEnumerable<(float X, float Z)> GetSlots(PlacedBuilding store) =>
        s_Offsets.Select(offset => (store.X + offset.X, store.Z + offset.Z));

    private static CurrencyType GetProduct(DesignTables tables, BuildingData building) =>
        tables.ResourceProduction.Get(building.m_FullName)?.m_ProductionType ?? CurrencyType.None;

    private static bool IsNear(float x, float z) => x * x + z * z <= TOLERANCE * TOLERANCE;
}
