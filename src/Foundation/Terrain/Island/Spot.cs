namespace Ironvale.Game.Island;

/// <summary>A circular area: a scorch mark or a clearing.</summary>
public readonly record struct Spot(Vector2 Place, float Radius);
