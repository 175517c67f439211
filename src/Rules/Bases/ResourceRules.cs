namespace Ironvale.Rules;

/// <summary>What producers make, and how much of a currency a side can keep.</summary>
public static class ResourceRules
{
    private const double SECONDS_PER_HOUR = 3600;

    /// <summary>What waits in a producer after some time; it never holds more than its capacity.</summary>
    public static double Produce(ResourceProduction row, double waiting, long seconds) =>
        Math.Min(row.m_ProductionCapacity, waiting + row.m_ProductionRatePerHour / SECONDS_PER_HOUR * Math.Max(0, seconds));

    /// <summary>
    /// Room for a currency with these buildings. At or above it nothing more is collected or looted; other income ignores it.
    /// </summary>
    public static long GetStorageCapacity(DesignTables tables, CurrencyType currency, IEnumerable<BuildingData> buildings)
    {
        string? bare = currency switch
        {
            CurrencyType.Gold => "BaseCreditsStorage",
            CurrencyType.Oil => "BaseOilStorage",
            CurrencyType.Metal => "BaseMetalStorage",
            _ => null,
        };
        if (bare == null)
            return long.MaxValue;

        long capacity = tables.Globals.GetInt(bare);
        foreach (BuildingData building in buildings)
        {
            if (tables.ResourceStorage.Get(building.m_FullName) is { } store && store.m_ResourceType == currency)
                capacity += store.m_ResourceCapacityGlobal;
        }

        return capacity;
    }
}
