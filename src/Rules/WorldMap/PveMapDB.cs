namespace Ironvale.Rules;

/// <summary>All PvE battles.</summary>
public sealed class PveMapDB : DataBase<PveMapData, string>;
