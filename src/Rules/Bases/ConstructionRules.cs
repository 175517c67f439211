namespace Ironvale.Rules;

/// <summary>The prices of finishing instantly.</summary>
public static class ConstructionRules
{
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
