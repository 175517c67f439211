namespace Ironvale.Engine;

/// <summary>Rotation and number helpers in the engine's conventions: left-handed space, degrees, and a · b applies b first.</summary>
public static class Maths
{
    private const float DEGREES = 180 / MathF.PI;

    /// <summary>z is applied first, then x, then y. Positive yaw turns +z towards +x.</summary>
    public static Quaternion FromEuler(Vector3 degrees)
    {
        Vector3 angles = degrees / DEGREES;
        return Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
    }

    public static Quaternion Euler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>The inverse of <see cref="FromEuler"/>, with each angle in 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        float sine = 2 * (q.W * q.X - q.Y * q.Z);
        if (MathF.Abs(sine) > .99999f)
            return Wrap(new Vector3(MathF.CopySign(90, sine), 2 * MathF.Atan2(q.Y, q.W) * DEGREES, 0));
        return Wrap(new Vector3(
            MathF.Asin(sine),
            MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
            MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))) * DEGREES);
    }

    private static Vector3 Wrap(Vector3 degrees) => new(Wrap(degrees.X), Wrap(degrees.Y), Wrap(degrees.Z));

    /// <summary>Wraps an angle to 0 to 360.</summary>
    public static float Wrap(float degrees)
    {
        float rest = degrees % 360;
        return rest < 0 ? rest + 360 : rest;
    }

    /// <summary>
    /// Returns the rotation that points +z along <paramref name="forward"/> and +y as close as possible to <paramref name="up"/>; the
    /// identity for a zero direction.
    /// </summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        if (forward.LengthSquared() == 0)
            return Quaternion.Identity;
        Vector3 z = Vector3.Normalize(forward), x = Vector3.Cross(up, z);
        if (x.LengthSquared() < 1e-10f)
            x = Vector3.Cross(MathF.Abs(z.Y) > .9f ? Vector3.UnitZ : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    public static Quaternion AngleAxis(float degrees, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees / DEGREES);

    public static (float Degrees, Vector3 Axis) ToAngleAxis(Quaternion q)
    {
        float sine = new Vector3(q.X, q.Y, q.Z).Length();
        return sine < 1e-6f ? (0, Vector3.UnitX) : (2 * MathF.Atan2(sine, q.W) * DEGREES, new Vector3(q.X, q.Y, q.Z) / sine);
    }

    /// <summary>The smaller angle between two rotations, in degrees.</summary>
    public static float Angle(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1)) * DEGREES;

    /// <summary>Rotates towards another rotation by at most <paramref name="degrees"/>.</summary>
    public static Quaternion Turn(Quaternion from, Quaternion to, float degrees)
    {
        float angle = Angle(from, to);
        return angle <= degrees || angle == 0 ? to : Slerp(from, to, degrees / angle);
    }

    /// <summary>Normalised linear interpolation along the shortest path.</summary>
    public static Quaternion Blend(Quaternion from, Quaternion to, float share) => Quaternion.Lerp(from, to, Clamp01(share));

    public static Quaternion Slerp(Quaternion from, Quaternion to, float share) => Quaternion.Slerp(from, to, Clamp01(share));

    public static float Clamp01(float value) => value > 0 ? MathF.Min(value, 1) : 0;

    /// <summary>What remains above the next lower whole number; also positive for negative values.</summary>
    public static float Fraction(float value) => value - MathF.Floor(value);

    public static float DistanceToLine(Vector2 point, Vector2 from, Vector2 to)
    {
        Vector2 way = to - from, place = point - from;
        float along = way == Vector2.Zero ? 0 : Clamp01(Vector2.Dot(place, way) / way.LengthSquared());
        return (place - way * along).Length();
    }

    public static float Lerp(float from, float to, float share) => from + (to - from) * Clamp01(share);

    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) => from + (to - from) * Clamp01(share);

    public static float MoveTowards(float from, float to, float step) =>
        MathF.Abs(to - from) <= step ? to : from + MathF.CopySign(step, to - from);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        Vector3 way = to - from;
        float length = way.Length();
        return length <= step || length == 0 ? to : from + way / length * step;
    }

    /// <summary>Smoothstep from 0 at <paramref name="from"/> to 1 at <paramref name="to"/>; the range may be reversed.</summary>
    public static float Smooth(float from, float to, float value)
    {
        value = Clamp01((value - from) / (to - from));
        return value * value * (3 - 2 * value);
    }

    /// <summary>Rounds to the nearest integer, halves to even. NaN gives 0 and overflow saturates.</summary>
    public static int Round(double value) => Cut(Math.Round(value, MidpointRounding.ToEven));

    /// <summary>Truncates towards zero. NaN gives 0 and overflow saturates.</summary>
    public static int Cut(double value) => value switch
    {
        double.NaN => 0,
        >= int.MaxValue => int.MaxValue,
        <= int.MinValue => int.MinValue,
        _ => (int)value,
    };
}
