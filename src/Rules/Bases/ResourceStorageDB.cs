namespace Ironvale.Rules;

/// <summary>Storage capacities by the building's full name.</summary>
public sealed class ResourceStorageDB : DataBase<ResourceStorage, string>;
