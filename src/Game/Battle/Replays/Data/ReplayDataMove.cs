using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>One straight segment of a unit's path.</summary>
/// <param name="Direction">Yaw in degrees.</param>
/// <param name="Distance">Length on the ground plane.</param>
/// <param name="StartTime">The tick at which it starts.</param>
/// <param name="Duration">Ticks, at least 1.</param>
[method: JsonConstructor]
public readonly record struct ReplayDataMove(
    [property: JsonInclude] float Direction,
    [property: JsonInclude] float Distance,
    [property: JsonInclude] int StartTime,
    [property: JsonInclude] int Duration)
{
    public Vector3 CalculateOffset() => Vector3.Transform(Vector3.UnitZ, Maths.Euler(0, Direction, 0)) * Distance;
}
