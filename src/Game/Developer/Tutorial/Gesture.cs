namespace Ironvale.Game.Developer;

/// <summary>A drag between two pixels, or a click if they are the same.</summary>
public readonly record struct Gesture(Vector2 From, Vector2 To)
{
    public static Gesture Click(Vector2 point) => new(point, point);
}
