namespace Ironvale.Rules;

/// <summary>The price of each card level, by the level reached.</summary>
public sealed class UnitLevelCostDB : DataBase<UnitLevelCost, int>;
