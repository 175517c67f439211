namespace Ironvale.Rules;

/// <summary>All items by id.</summary>
public sealed class ItemDB : DataBase<ItemData, string>;
