namespace Ironvale.Rules;

/// <summary>All offers of the store by id.</summary>
public sealed class StoreDataDB : DataBase<StoreData, string>;
