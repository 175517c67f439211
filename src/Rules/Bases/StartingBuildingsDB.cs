namespace Ironvale.Rules;

/// <summary>The buildings a new base has, by full name.</summary>
public sealed class StartingBuildingsDB : DataBase<StartingBuildings, string>;
