namespace Ironvale.Rules;

/// <summary>What it costs in Diamonds not to wait for a building.</summary>
public static class ConstructionPrices
{
    private const float SECONDS_PER_MINUTE = 60;

    /// <summary>The level is bought outright: its time and all that it is made of.</summary>
    public static int GetInstant(DesignTables tables, BuildingData row) =>
        row.m_CostInstantPremium
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Oil, row.m_CostResourceOil)
        + Currencies.ExchangeToHardCurrency(tables, CurrencyType.Gold, row.m_CostResourceIntel);

    /// <summary>Work that has begun is finished now.</summary>
    public static int GetRest(BuildingData row, float secondsLeft) => row.m_BuildTime <= 0
        ? 0
        : (int)MathF.Ceiling(Math.Clamp(secondsLeft / (row.m_BuildTime * SECONDS_PER_MINUTE), 0, 1) * row.m_CostInstantPremium);
}
