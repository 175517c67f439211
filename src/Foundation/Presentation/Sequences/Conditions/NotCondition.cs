namespace Ironvale.Game;

/// <summary>Negates the next condition.</summary>
public sealed class NotCondition : ActCondition;
