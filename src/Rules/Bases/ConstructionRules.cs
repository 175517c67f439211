namespace Ironvale.Rules;

/// <summary>Who may build what, and what it costs to wait no longer.</summary>
public static class ConstructionRules
{
    /// <summary>The store offers a building while fewer of its name stand than the headquarters allows.</summary>
    public static bool BuildingIsPurchasable(DesignTables tables, BuildingData building, Faction faction, int hqLevel, int builtCount) =>
        !building.m_Hidden
        && building.m_Faction == faction
        && builtCount < tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel)
        && hqLevel >= building.m_HQUnlockReq;

    /// <summary>This level of the headquarters allows another one; the store marks it as new.</summary>
    public static bool BuildLimitHasIncreased(DesignTables tables, BuildingData building, int hqLevel) =>
        hqLevel >= 2
        && (!tables.BuildingRestrictions.Contains(building.m_Name)
            || tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel)
            != tables.BuildingRestrictions.GetLimit(building.m_Name, hqLevel - 1));

    /// <summary>Diamonds for having a level at once, its Oil and Intel included.</summary>
    public static int GetInstantPrice(DesignTables tables, BuildingData level) =>
        level.m_CostInstantPremium
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Oil, level.m_CostResourceOil)
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Gold, level.m_CostResourceIntel);

    /// <summary>Diamonds for the rest of a running job.</summary>
    public static int GetFinishPrice(BuildingData level, double secondsLeft) =>
        level.m_BuildTime <= 0
            ? 0
            : (int)MathF.Ceiling(Math.Clamp((float)(secondsLeft / (level.m_BuildTime * 60)), 0, 1) * level.m_CostInstantPremium);
}
