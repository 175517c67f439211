namespace Ironvale.Game;

/// <summary>Separates the alternatives among a node's conditions.</summary>
public sealed class OrCondition : ActCondition;
