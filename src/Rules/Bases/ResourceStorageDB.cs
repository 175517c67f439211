namespace Ironvale.Rules;

/// <summary>Room for currencies by the building's full name.</summary>
public sealed class ResourceStorageDB : DataBase<ResourceStorage, string>;
