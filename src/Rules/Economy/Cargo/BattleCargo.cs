namespace Ironvale.Rules;

/// <summary>The charges that a battle needs in order to award loot.</summary>
public readonly record struct BattleCargo(int Charges, DateTime PeriodStart)
{
    /// <summary>The charges at a given time; they are refilled when the period ends.</summary>
    public BattleCargo At(DesignTables tables, DateTime now) =>
        now > PeriodStart + GetPeriod(tables) ? new BattleCargo(tables.Globals.GetInt("BattleCargo_MaxCharges"), now) : this;

    /// <summary>The Diamond price of refilling them early.</summary>
    public int GetResetPrice(DesignTables tables, DateTime now)
    {
        TimeSpan period = GetPeriod(tables);
        double left = Math.Clamp((PeriodStart + period - now) / period, 0, 1);
        return (int)(left * tables.Globals.GetInt("BattleCargo_ResetDiamondCost"));
    }

    private static TimeSpan GetPeriod(DesignTables tables) => TimeSpan.FromSeconds(tables.Globals.GetInt("BattleCargo_ResetDuration"));
}
