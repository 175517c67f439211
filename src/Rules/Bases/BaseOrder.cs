namespace Ironvale.Rules;

/// <summary>A wish for a base that is about to be laid out: so many buildings of a kind at a level.</summary>
/// <param name="Building">Core name.</param>
public readonly record struct BaseOrder(string Building, int Level, int Count);
