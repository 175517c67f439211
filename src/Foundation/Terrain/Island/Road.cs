using System.Text.Json.Serialization;

namespace Ironvale.Game.Island;

/// <summary>A straight segment of dirt road.</summary>
/// <param name="Width">Distance from the centre line to the edge.</param>
public readonly record struct Road([property: JsonInclude] Vector2 From, [property: JsonInclude] Vector2 To, [property: JsonInclude] float Width)
{
    /// <summary>Signed distance to the edge, negative on the road.</summary>
    public float Distance(float x, float z)
    {
        Vector2 way = To - From, place = new Vector2(x, z) - From;
        float along = Maths.Clamp01(Vector2.Dot(place, way) / way.LengthSquared());
        return (place - way * along).Length() - Width;
    }
}
