using System.Text.Json.Serialization;

namespace Ironvale.Game.Island;

/// <summary>A straight segment of dirt road.</summary>
/// <param name="Width">Distance from the centre line to the edge.</param>
public readonly record struct Road([property: JsonInclude] Vector2 From, [property: JsonInclude] Vector2 To, [property: JsonInclude] float Width)
{
    /// <summary>Signed distance to the edge, negative on the road.</summary>
    public float Distance(float x, float z) => Maths.DistanceToLine(new Vector2(x, z), From, To) - Width;
}
