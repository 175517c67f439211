/*
 * Vector helpers for a world whose ground plane is x and z, with conversions between 3D and 2D in
 * which the 2D y holds the 3D z. The XZ lengths and distances rest on SqrMagnitudeXZ, which
 * ignores height; the Sqr variants skip the square root and suit comparison with a squared limit.
 * The Normalize functions change their argument in place and return a length.
 */
namespace Ironvale.Game.Core;

/// <summary>Vectors; the ground plane is x and z.</summary>
public static partial class Util
{
    public static float SqrDistance(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    public static float SqrDistance2(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b);

    public static float SqrDistanceXZ(Vector3 a, Vector3 b) => SqrMagnitudeXZ(a - b);

    public static float DistanceXZ(Vector3 a, Vector3 b) => MathF.Sqrt(SqrDistanceXZ(a, b));

    public static float MagnitudeXZ(Vector3 v) => MathF.Sqrt(SqrMagnitudeXZ(v));

    public static float SqrMagnitudeXZ(Vector3 v) => v.X * v.X + v.Z * v.Z;

    /// <summary>Returns the previous length; a vector that is too short is left unchanged.</summary>
    public static float Normalize(ref Vector3 v)
    {
        float length = v.Length();
        // Returns EPSILON instead of the true length, so that a zero vector does not hand the
        // caller a zero to divide by.
        if (length < EPSILON)
            return EPSILON;
        v /= length;
        return length;
    }

    public static float Normalize2(ref Vector2 v)
    {
        float length = v.Length();
        if (length < EPSILON)
            return EPSILON;
        v /= length;
        return length;
    }

    /// <summary>Flattens the vector to the ground plane first, even if it is then too short to normalize.</summary>
    public static float NormalizeXZ(ref Vector3 v)
    {
        v.Y = 0;
        return Normalize(ref v);
    }

    public static Vector3 Vector3Mul(Vector3 a, Vector3 b) => a * b;

    public static Vector2 Vector2Mul(Vector2 a, Vector2 b) => a * b;

    public static Vector3 Vector3Div(Vector3 a, Vector3 div) => a / div;

    public static Vector3 Saturate(Vector3 v) => Clamp(v, 0, 1);

    /// <summary>
    /// The lower limit is applied last, so it wins if min is greater than max.
    /// </summary>
    public static Vector3 Clamp(Vector3 v, float min, float max) => Vector3.Max(Vector3.Min(v, new Vector3(max)), new Vector3(min));

    public static Vector3 VectorXZ(Vector3 v, float height) => v with { Y = height };

    public static Vector2 Vector3To2(Vector3 v) => new(v.X, v.Z);

    public static Vector3 Vector2To3(Vector2 v, float height) => new(v.X, height, v.Y);

    /// <summary>
    /// The dot product is a distance along the ray only if the direction has length 1; it is
    /// negative for a point behind the origin.
    /// </summary>
    public static Vector2 ProjectOntoRay2D(Vector2 point, Ray2D ray) => ray.At(Vector2.Dot(ray.Direction, point - ray.Origin));

    /// <summary>
    /// Positive when b lies clockwise from a, with y up: (1, 0) and (0, 1) give 0 * 0 - 1 * 1 = -1.
    /// </summary>
    public static float Cross2(Vector2 a, Vector2 b) => a.Y * b.X - a.X * b.Y;
}
