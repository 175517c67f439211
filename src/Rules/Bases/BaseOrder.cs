namespace Ironvale.Rules;

/// <summary>A request for a number of buildings of one kind and level in a generated base.</summary>
/// <param name="Building">The core name.</param>
public readonly record struct BaseOrder(string Building, int Level, int Count);
