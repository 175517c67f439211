namespace Ironvale.Game.Island;

/// <summary>A capsule on the map, with which a coast is drawn: a landing beach, a cape or a bay.</summary>
public sealed class CoastStroke
{
    /// <summary>x and z of the two ends of its centre line.</summary>
    public float[] From = [0, 0], To = [0, 0];

    public float Radius;

    /// <summary>Negative inside.</summary>
    public float Distance(float x, float z)
    {
        Vector2 line = new(To[0] - From[0], To[1] - From[1]), point = new(x - From[0], z - From[1]);
        float along = line == Vector2.Zero ? 0 : Maths.Clamp01(Vector2.Dot(point, line) / line.LengthSquared());
        return Vector2.Distance(point, line * along) - Radius;
    }
}
