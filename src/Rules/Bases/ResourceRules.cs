namespace Ironvale.Rules;

/// <summary>How much a base makes and how much it can keep.</summary>
public static class ResourceRules
{
    /// <summary>What waits in a producer after some more seconds; the fraction is kept for the next time.</summary>
    public static double GetUncollected(ResourceProduction producer, double uncollected, double seconds) =>
        Math.Min(producer.m_ProductionCapacity, uncollected + producer.m_ProductionRatePerHour / 3600.0 * seconds);

    /// <summary>The room for a currency. Income stops there, but nothing is ever taken away.</summary>
    public static long GetCapacity(DesignTables tables, CurrencyType currency, IEnumerable<BuildingData> buildings)
    {
        string? baseCapacity = currency switch
        {
            CurrencyType.Gold => "BaseCreditsStorage",
            CurrencyType.Oil => "BaseOilStorage",
            CurrencyType.Metal => "BaseMetalStorage",
            _ => null,
        };
        return baseCapacity == null
            ? long.MaxValue
            : tables.Globals.GetInt(baseCapacity) + buildings.Sum(building => GetStorage(tables, currency, building));
    }

    /// <summary>
    /// The credit boat after some more hours with a number of areas under control. Whoever loses areas keeps what is
    /// already on board.
    /// </summary>
    public static long GetBoatCredits(DesignTables tables, int areas, long amount, double hours)
    {
        if (tables.MapCredits.GetForAreas(areas) is not { } income)
            return amount;
        return Math.Max(amount, Math.Min(income.m_StorageCapacity, amount + (long)(income.m_TotalCreditsPerHr * hours)));
    }

    private static long GetStorage(DesignTables tables, CurrencyType currency, BuildingData building) =>
        tables.ResourceStorage.TryGet(building.m_FullName, out ResourceStorage? room) && room.m_ResourceType == currency
            ? room.m_ResourceCapacityGlobal
            : 0;
}
