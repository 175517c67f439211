/*
 * Defines the tolerances used across this class and the comparisons built on them. VectorEquals
 * and its callers compare component by component, within .0001, whereas the vector overloads of
 * Approximately compare the distance, within .01. Differences must be strictly below the
 * tolerance, so NaN never counts as equal.
 */
namespace Ironvale.Game.Core;

/// <summary>Shared helpers for numbers, geometry, scene objects and the display, with one file per subject.</summary>
public static partial class Util
{
    public const float FPS30 = 30;
    public const float SPF15 = 1 / 15f;
    public const float SPF30 = 1 / 30f;
    public const float SPF60 = 1 / 60f;
    public const float EPSILON = .00001f;
    public const float LOW_PRECISION_EPSILON = .0001f;
    public const float SUPER_LOW_PRECISION_EPSILON = .001f;
    public const float LOWEST_PRECISION_EPSILON = .01f;
    /// <summary>
    /// A scale factor, not a number of digits: 1.5 is stored as 1500.
    /// </summary>
    public const float DECIMAL_PLACES = 1000;
    public const float ASPECT_16_9 = 16 / 9f;
    public const float ASPECT_9_16 = 9 / 16f;
    public const float VECTOR_EPSILON = .01f;
    /// <summary>
    /// Compared with squared lengths, which saves the square root.
    /// </summary>
    public const float VECTOR_EPSILON_SQR = VECTOR_EPSILON * VECTOR_EPSILON;
    public const float DEFAULT_DPI = 160;

    /// <summary>
    /// The tolerance is absolute. From 128 upwards neighbouring floats are further apart than this,
    /// so only identical values pass.
    /// </summary>
    public static bool Approximately(float a, float b) => MathF.Abs(a - b) < EPSILON;

    public static bool ApproximatelyLowPrecision(float a, float b) => MathF.Abs(a - b) < LOW_PRECISION_EPSILON;

    /// <summary>
    /// Also true if a exceeds b by less than EPSILON.
    /// </summary>
    public static bool LessThanEquals(float a, float b) => a - b < EPSILON;

    public static bool GreaterThanEquals(float a, float b) => a - b > -EPSILON;

    /// <summary>
    /// The padding zeros cancel out and leave only the real components to decide.
    /// </summary>
    public static bool VectorEquals(Vector2 a, Vector2 b) => VectorEquals(new Vector4(a, 0, 0), new Vector4(b, 0, 0));

    public static bool VectorEquals(Vector3 a, Vector3 b) => VectorEquals(new Vector4(a, 0), new Vector4(b, 0));

    public static bool VectorEquals(Vector4 a, Vector4 b)
    {
        Vector4 gap = Vector4.Abs(a - b);
        return gap.X < LOW_PRECISION_EPSILON && gap.Y < LOW_PRECISION_EPSILON && gap.Z < LOW_PRECISION_EPSILON && gap.W < LOW_PRECISION_EPSILON;
    }

    public static bool VectorEqualsXZ(Vector3 a, Vector3 b) => VectorEquals(Vector3To2(a), Vector3To2(b));

    public static bool ColorEquals(Color c1, Color c2) => VectorEquals((Vector4)c1, c2);

    /// <summary>
    /// Giving both colours the same alpha takes it out of the comparison.
    /// </summary>
    public static bool ColorRGBEquals(Color c1, Color c2) => ColorEquals(c1.WithAlpha(0), c2.WithAlpha(0));

    /// <summary>
    /// Compares the numbers, not the turn: q and -q are the same rotation but come out as
    /// different.
    /// </summary>
    public static bool QuaternionEquals(Quaternion q1, Quaternion q2) =>
        VectorEquals(new Vector4(q1.X, q1.Y, q1.Z, q1.W), new Vector4(q2.X, q2.Y, q2.Z, q2.W));

    /// <summary>True if less than a centimetre apart.</summary>
    public static bool Approximately(Vector3 a, Vector3 b) => SqrDistance(a, b) < VECTOR_EPSILON_SQR;

    public static bool Approximately2(Vector2 a, Vector2 b) => SqrDistance2(a, b) < VECTOR_EPSILON_SQR;

    public static bool ApproximatelyXZ(Vector3 a, Vector3 b) => SqrDistanceXZ(a, b) < VECTOR_EPSILON_SQR;

    public static bool IsVectorZero(Vector3 v) => v.LengthSquared() < VECTOR_EPSILON_SQR;

    /// <summary>Uses a larger tolerance than the 3D test.</summary>
    public static bool IsVector2Zero(Vector2 v) => v.LengthSquared() < SUPER_LOW_PRECISION_EPSILON;

    /// <summary>
    /// The dot product with identity is W, the cosine of half the angle, so a unit quaternion
    /// passes below a turn of about 5.1 degrees.
    /// </summary>
    public static bool IsQuaternionIdentity(Quaternion q) => Quaternion.Dot(q, Quaternion.Identity) > .999f;
}
