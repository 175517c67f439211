using System.Text.Json.Serialization;

namespace Ironvale.Game.Island;

/// <summary>A trodden way from one point to another.</summary>
/// <param name="Width">From its middle to its rim.</param>
public readonly record struct Road([property: JsonInclude] Vector2 From, [property: JsonInclude] Vector2 To, [property: JsonInclude] float Width)
{
    /// <summary>Distance to its rim, negative on it.</summary>
    public float Distance(float x, float z)
    {
        Vector2 way = To - From, place = new Vector2(x, z) - From;
        float along = Maths.Clamp01(Vector2.Dot(place, way) / way.LengthSquared());
        return (place - way * along).Length() - Width;
    }
}
