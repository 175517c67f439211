namespace Ironvale.Rules;

/// <summary>The production and storage capacity of a base.</summary>
public static class ResourceRules
{
    /// <summary>Gold is unlocked at this headquarters level.</summary>
    public const int FIRST_LEVEL_WITH_GOLD = 9;

    /// <summary>A producer's uncollected amount after some more seconds, including fractions.</summary>
    public static double GetUncollected(ResourceProduction producer, double uncollected, double seconds) =>
        Math.Min(producer.m_ProductionCapacity, uncollected + producer.m_ProductionRatePerHour / 3600.0 * seconds);

    /// <summary>The capacity for a currency. Income stops there, but an excess is never removed.</summary>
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
    /// The credit boat's load after some more hours with a number of controlled areas. Losing areas never reduces the existing load.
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
