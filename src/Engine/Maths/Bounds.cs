namespace Ironvale.Engine;

/// <summary>An axis-aligned bounding box.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    /// <summary>Contains no point; the starting value for accumulating bounds.</summary>
    public static Bounds Empty { get; } = new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    /// <summary>Returns the smallest box around all points.</summary>
    public static Bounds Of(IEnumerable<Vector3> points) => points.Aggregate(Empty, static (bounds, point) => bounds.With(point));

    public Vector3 Center => (Min + Max) / 2;

    public Vector3 Size => Vector3.Max(Max - Min, Vector3.Zero);

    public Bounds With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Grow(float margin) => new(Min - new Vector3(margin), Max + new Vector3(margin));

    public bool Touches(in Bounds other) => Vector3.Min(Min, other.Max) == Min && Vector3.Min(other.Min, Max) == other.Min;

    public bool Contains(Vector3 point) => Vector3.Max(Min, point) == point && Vector3.Min(Max, point) == point;

    /// <summary>How many lengths of the direction a ray goes until it meets the box; negative from inside or behind, NaN if it misses.</summary>
    public float Hit(Vector3 origin, Vector3 direction)
    {
        Vector3 a = (Min - origin) / direction, b = (Max - origin) / direction;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float into = MathF.Max(MathF.Max(near.X, near.Y), near.Z), outOf = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
        return into <= outOf ? into : float.NaN;
    }

    /// <summary>Returns the axis-aligned box around this one after the transform.</summary>
    public Bounds Transform(Matrix4x4 matrix)
    {
        Vector3 half = Size / 2, center = Vector3.Transform(Center, matrix);
        var reach = new Vector3(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y + MathF.Abs(matrix.M31) * half.Z,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y + MathF.Abs(matrix.M32) * half.Z,
            MathF.Abs(matrix.M13) * half.X + MathF.Abs(matrix.M23) * half.Y + MathF.Abs(matrix.M33) * half.Z);
        return new Bounds(center - reach, center + reach);
    }
}
