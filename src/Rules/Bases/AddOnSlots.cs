namespace Ironvale.Rules;

/// <summary>The three slots around a storage building that hold the producers of its currency.</summary>
public static class AddOnSlots
{
    public const float DISTANCE = 3.5f;

    /// <summary>How far from its slot an attached building may be.</summary>
    private const float TOLERANCE = 0.101f;

    private static readonly (float X, float Z)[] s_Offsets = [(0, DISTANCE), (-DISTANCE, 0), (0, -DISTANCE)];

    /// <summary>All producers need a slot, except those of Gold.</summary>
    public static bool NeedsSlot(DesignTables tables, BuildingData building) =>
        GetProduct(tables, building) is not (CurrencyType.None or CurrencyType.Gold);

    /// <summary>
    /// True if a storage building of the same currency has a slot at this position. Occupancy is left to the overlap test.
    /// </summary>
    public static bool IsSlot(DesignTables tables, BuildingData building, float x, float z, IEnumerable<PlacedBuilding> others)
    {
        CurrencyType product = GetProduct(tables, building);
        return others.Any(store =>
            tables.ResourceStorage.Get(store.Building.m_FullName)?.m_ResourceType == product
            && s_Offsets.Any(offset => IsNear(store.X + offset.X - x, store.Z + offset.Z - z)));
    }

    /// <summary>The slot positions of a storage building.</summary>
    public static IEnumerable<(float X, float Z)> GetSlots(PlacedBuilding store) =>
        s_Offsets.Select(offset => (store.X + offset.X, store.Z + offset.Z));

    private static CurrencyType GetProduct(DesignTables tables, BuildingData building) =>
        tables.ResourceProduction.Get(building.m_FullName)?.m_ProductionType ?? CurrencyType.None;

    private static bool IsNear(float x, float z) => x * x + z * z <= TOLERANCE * TOLERANCE;
}
