/*
 * Wraps trigonometry in degrees and converts points and rotations between a parent's space and the
 * world. Rotate2D and RotateXZ are the exceptions and take radians. The conversions use only the
 * parent's position and rotation, so each local and global pair undoes the other.
 */
namespace Ironvale.Game.Core;

/// <summary>Angles in degrees, rotations, and poses relative to a parent, ignoring its scale.</summary>
public static partial class Util
{
    private const float RADIANS = 0.017453292f;
    private const float DEGREES = 57.29578f;

    public static float Cos(float degrees) => MathF.Cos(degrees * RADIANS);

    public static float Sin(float degrees) => MathF.Sin(degrees * RADIANS);

    public static float Tan(float degrees) => MathF.Tan(degrees * RADIANS);

    /// <summary>
    /// Gives 0 to 180 degrees, and NaN for a value outside -1 to 1.
    /// </summary>
    public static float ACos(float value) => MathF.Acos(value) * DEGREES;

    public static float ASin(float value) => MathF.Asin(value) * DEGREES;

    public static float ATan(float value) => MathF.Atan(value) * DEGREES;

    /// <summary>Keeps only the yaw.</summary>
    public static Quaternion XZRotation(Quaternion q) => Maths.Euler(0, Maths.ToEuler(q).Y, 0);

    /// <summary>
    /// The height is dropped first, so the result turns about Y only; forward needs some horizontal
    /// part to give a heading.
    /// </summary>
    public static Quaternion XZLookRotation(Vector3 forward) => Maths.Look(VectorXZ(forward, 0), Vector3.UnitY);

    /// <summary>
    /// Positive angles turn X towards Y: (1, 0) by a quarter turn becomes (0, 1).
    /// </summary>
    public static Vector2 Rotate2D(Vector2 v, float radians)
    {
        (float sin, float cos) = MathF.SinCos(radians);
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>
    /// Positive angles turn X towards Z, the opposite sense to a quaternion with a positive angle
    /// about +Y.
    /// </summary>
    public static Vector3 RotateXZ(Vector3 v, float radians) => Vector2To3(Rotate2D(Vector3To2(v), radians), v.Y);

    /// <summary>The rotation from one unit vector to another.</summary>
    public static void AngleAxis(Vector3 a, Vector3 b, out float angle, out Vector3 axis)
    {
        float cosine = Vector3.Dot(a, b);
        axis = Vector3.UnitY;
        // Within about a quarter of a degree of parallel or opposite, the cross product is too
        // short to give a reliable axis, so the axis stays Y.
        if (cosine > 1 - EPSILON)
        {
            angle = 0;
        }
        else if (cosine < EPSILON - 1)
        {
            angle = 180;
        }
        else
        {
            angle = ACos(cosine);
            axis = Vector3.Normalize(Vector3.Cross(a, b));
        }
    }

    public static Vector3 LocalPointToGlobal(Vector3 point, Transform parent) => Vector3.Transform(point, parent.Rotation) + parent.Position;

    public static Vector3 GlobalPointToLocal(Vector3 point, Transform parent) =>
        Vector3.Transform(point - parent.Position, Quaternion.Inverse(parent.Rotation));

    public static Quaternion LocalRotationToGlobal(Quaternion rotation, Transform parent) => parent.Rotation * rotation;

    public static Quaternion GlobalRotationToLocal(Quaternion rotation, Transform parent) => Quaternion.Inverse(parent.Rotation) * rotation;
}
