namespace Ironvale.Game.Island;

/// <summary>A capsule on the map, with which a coast is drawn: a landing beach, a cape or a bay.</summary>
public sealed class CoastStroke
{
    /// <summary>x and z of the two ends of its centre line.</summary>
    public float[] From = [0, 0], To = [0, 0];

    public float Radius;

    /// <summary>Negative inside.</summary>
    public float Distance(float x, float z) => Maths.DistanceToLine(new Vector2(x, z), new Vector2(From), new Vector2(To)) - Radius;
}
