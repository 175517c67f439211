namespace Ironvale.Rules;

/// <summary>All buildings by card id.</summary>
public sealed class BuildingDB : DataBase<BuildingData, int>;
