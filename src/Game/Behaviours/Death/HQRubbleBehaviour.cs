namespace Ironvale.Game;

/// <summary>The rubble of a headquarters.</summary>
public sealed class HQRubbleBehaviour : RubbleBehaviour;
