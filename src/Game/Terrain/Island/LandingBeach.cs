namespace Ironvale.Game.Island;

/// <summary>A capsule of flat sand where squads may always land, whatever is built next to it.</summary>
public sealed class LandingBeach
{
    /// <summary>x and z of the two ends of its centre line.</summary>
    public float[] From = [0, 0], To = [0, 0];

    public float Radius;

    /// <summary>Negative inside.</summary>
    public float Distance(float x, float z)
    {
        Vector2 line = new(To[0] - From[0], To[1] - From[1]), point = new(x - From[0], z - From[1]);
        return Vector2.Distance(point, line * Maths.Clamp01(Vector2.Dot(point, line) / line.LengthSquared())) - Radius;
    }
}
