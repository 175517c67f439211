namespace Ironvale.Game;

/// <summary>Troops, heroes and vehicles.</summary>
public sealed class SoldierUnit : Unit;
