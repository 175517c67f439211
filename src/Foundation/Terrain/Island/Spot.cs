namespace Ironvale.Game.Island;

/// <summary>A circular area that is kept clear.</summary>
public readonly record struct Spot(Vector2 Place, float Radius);
