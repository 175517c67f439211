namespace Ironvale.Rules;

/// <summary>All battles against bases that no player owns.</summary>
public sealed class PveMapDB : DataBase<PveMapData, string>;
