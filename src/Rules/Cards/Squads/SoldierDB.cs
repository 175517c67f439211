namespace Ironvale.Rules;

/// <summary>All troops, heroes and vehicles by card id.</summary>
public sealed class SoldierDB : DataBase<SoldierData, int>;
