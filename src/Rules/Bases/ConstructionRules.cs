namespace Ironvale.Rules;

/// <summary>What may be built, and the prices of finishing instantly.</summary>
public static class ConstructionRules
{
    /// <summary>
    /// How many of these buildings a base may have. One that came with its land takes no place that the headquarters has promised.
    /// </summary>
    public static int GetLimit(DesignTables tables, BuildingData building, int hqLevel, int areaLevel) =>
        tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel) is > 0 and var limit
            ? limit + tables.BuildingUnlocks.CountGranted(building.m_Name, areaLevel)
            : 0;

    /// <summary>The lowest headquarters level that allows this many; null if none does.</summary>
    public static int? FindLevelFor(DesignTables tables, BuildingData building, int count, int areaLevel) =>
        tables.BuildingRestrictions.FindLevelFor(building.m_Name, count - tables.BuildingUnlocks.CountGranted(building.m_Name, areaLevel));

    /// <summary>The store offers a building while its count is below the limit.</summary>
    public static bool BuildingIsPurchasable(
        DesignTables tables, BuildingData building, Faction faction, int hqLevel, int areaLevel, int builtCount) =>
        !building.m_Hidden
        && building.m_Faction == faction
        && builtCount < GetLimit(tables, building, hqLevel, areaLevel)
        && hqLevel >= building.m_HQUnlockReq;

    /// <summary>True if this headquarters level raised the limit; the store marks such buildings as new.</summary>
    public static bool BuildLimitHasIncreased(DesignTables tables, BuildingData building, int hqLevel) =>
        hqLevel >= 2
        && (!tables.BuildingRestrictions.Contains(building.m_Name)
            || tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel)
            != tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel - 1));

    /// <summary>The Diamond price of getting a level instantly, including its Oil and Intel.</summary>
    public static int GetInstantPrice(DesignTables tables, BuildingData level) =>
        level.m_CostInstantPremium
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Oil, level.m_CostResourceOil)
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Gold, level.m_CostResourceIntel);

    /// <summary>The Diamond price of finishing a running construction.</summary>
    public static int GetFinishPrice(BuildingData level, double secondsLeft) =>
        level.m_BuildTime <= 0
            ? 0
            : (int)MathF.Ceiling(Math.Clamp((float)(secondsLeft / (level.m_BuildTime * 60)), 0, 1) * level.m_CostInstantPremium);
}
