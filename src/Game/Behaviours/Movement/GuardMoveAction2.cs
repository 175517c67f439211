namespace Ironvale.Game;

/// <summary>The chase of units that guard a building.</summary>
public sealed class GuardMoveAction2 : MoveToTargetAction2;
