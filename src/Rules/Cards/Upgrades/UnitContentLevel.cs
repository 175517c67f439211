namespace Ironvale.Rules;

/// <summary>An ability or spell and the card level that first lists it.</summary>
public readonly record struct UnitContentLevel(int ID, int Level, int CoreId);
