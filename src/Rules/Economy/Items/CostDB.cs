namespace Ironvale.Rules;

/// <summary>Price lists by their id.</summary>
public sealed class CostDB : DataBaseWithCollection<CostData, string>;
