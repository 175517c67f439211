namespace Ironvale.Rules;

/// <summary>Production by the building's full name.</summary>
public sealed class ResourceProductionDB : DataBase<ResourceProduction, string>;
