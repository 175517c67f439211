namespace Ironvale.Game;

/// <summary>Somebody of the player's squads fell.</summary>
/// <param name="Card">The ID of the squad's card.</param>
/// <param name="To">Who struck the last blow.</param>
/// <param name="IsAtHeadquarters">Whether that was on or beside the enemy's headquarters.</param>
public readonly record struct Loss(int Card, UnitData To, bool IsAtHeadquarters = false);
