namespace Ironvale.Game.Core;

/// <summary>A half-line in a plane; the direction has length 1.</summary>
public readonly record struct Ray2D(Vector2 Origin, Vector2 Direction)
{
    public Vector2 At(float distance) => Origin + Direction * distance;
}
