namespace Ironvale.Game;

/// <summary>The rubble of a headquarters.</summary>
/// <remarks>Unused: the headquarters leaves the same rubble as other buildings.</remarks>
public sealed class HQRubbleBehaviour : RubbleBehaviour;
