namespace Ironvale.Game.Core;

/// <summary>A 2D ray with a normalized direction.</summary>
public readonly record struct Ray2D(Vector2 Origin, Vector2 Direction)
{
    public Vector2 At(float distance) => Origin + Direction * distance;
}
