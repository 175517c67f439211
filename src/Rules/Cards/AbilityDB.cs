namespace Ironvale.Rules;

/// <summary>All abilities by card id.</summary>
public sealed class AbilityDB : DataBase<AbilityData, int>;
