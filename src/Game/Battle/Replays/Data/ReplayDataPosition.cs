/*
 * Reduces a transform to X, Z and yaw; height, pitch and roll are dropped, so reading it back
 * gives Y 0 and a rotation about the vertical axis only.
 */
using System.Text.Json.Serialization;

namespace Ironvale.Game;

/// <summary>A place on the ground and a yaw in degrees.</summary>
[method: JsonConstructor]
public readonly record struct ReplayDataPosition(
    [property: JsonInclude] float PositionX, [property: JsonInclude] float PositionZ, [property: JsonInclude] float RotationY)
{
    public ReplayDataPosition(Transform transform)
        : this(transform.Position.X, transform.Position.Z, transform.Euler.Y)
    {
    }

    public Vector3 Position => new(PositionX, 0, PositionZ);

    public Quaternion Rotation => Maths.Euler(0, RotationY, 0);
}
