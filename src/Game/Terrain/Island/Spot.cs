namespace Ironvale.Game.Island;

/// <summary>A round place: a scorch mark, or where no tree may stand.</summary>
public readonly record struct Spot(Vector2 Place, float Radius);
