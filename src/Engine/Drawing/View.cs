namespace Ironvale.Engine;

/// <summary>A viewpoint with its view-projection matrix.</summary>
/// <param name="Matrix">From world space to −1…1 on all three axes, for row vectors.</param>
internal readonly record struct View(Vector3 Position, Vector3 Forward, Matrix4x4 Matrix)
{
    /// <summary>How many planes <see cref="GetSides"/> returns.</summary>
    public const int SIDES = 4;

    /// <summary>OpenGL's depth range starts at −1, that of System.Numerics projections at 0.</summary>
    private static readonly Matrix4x4 s_Depth = new(1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 2, 0, 0, 0, -1, 1);

    /// <param name="place">The eye position.</param>
    /// <param name="forward">The view direction.</param>
    /// <param name="up">The up direction.</param>
    /// <param name="projection">With depth from 0 to 1.</param>
    public static View From(Vector3 place, Vector3 forward, Vector3 up, Matrix4x4 projection) =>
        new(place, forward, Matrix4x4.CreateLookToLeftHanded(place, forward, up) * projection * s_Depth);

    /// <summary>The place of the viewer, with w = 1; for parallel rays the direction to the viewer, with w = 0.</summary>
    public Vector4 Eye => Matrix is { M14: 0, M24: 0, M34: 0 } ? new Vector4(-Forward, 0) : new Vector4(Position, 1);

    public float DistanceTo(Vector3 point) => Vector3.Dot(point - Position, Forward);

    /// <summary>Returns the size of a metre on the screen at a point, in halves of the screen's height.</summary>
    public float MagnificationAt(Vector3 point) =>
        new Vector3(Matrix.M12, Matrix.M22, Matrix.M32).Length() / (Vector3.Dot(new Vector3(Matrix.M14, Matrix.M24, Matrix.M34), point) + Matrix.M44);

    /// <summary>Returns the rectangle that a box takes on the screen, from −1 to 1.</summary>
    /// <param name="box">In a space of its own.</param>
    /// <param name="placement">From there to world space.</param>
    public (Vector2 Min, Vector2 Max) Frame(Bounds box, in Matrix4x4 placement)
    {
        Matrix4x4 matrix = placement * Matrix;
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) == 0 ? box.Min.X : box.Max.X, (i & 2) == 0 ? box.Min.Y : box.Max.Y, (i & 4) == 0 ? box.Min.Z : box.Max.Z);
            var place = Vector4.Transform(corner, matrix);

            // What reaches behind the viewer may be anywhere.
            if (place.W <= 0)
                return (-Vector2.One, Vector2.One);
            Vector2 seen = new Vector2(place.X, place.Y) / place.W;
            (min, max) = (Vector2.Min(min, seen), Vector2.Max(max, seen));
        }

        return (min, max);
    }

    /// <summary>The left, right, lower and upper plane of the frustum, whose products with a point are above 0 inside.</summary>
    public void GetSides(Span<Vector4> sides)
    {
        var w = new Vector4(Matrix.M14, Matrix.M24, Matrix.M34, Matrix.M44);
        var x = new Vector4(Matrix.M11, Matrix.M21, Matrix.M31, Matrix.M41);
        var y = new Vector4(Matrix.M12, Matrix.M22, Matrix.M32, Matrix.M42);
        (sides[0], sides[1], sides[2], sides[3]) = (w + x, w - x, w + y, w - y);
    }

    /// <summary>Whether a part of a box in view lies beside the screen.</summary>
    public bool Cuts(Bounds box)
    {
        Span<Vector4> sides = stackalloc Vector4[SIDES];
        GetSides(sides);
        foreach (Vector4 side in sides)
        {
            if (!Reaches(side, box.Center, box.Size / -2))
                return true;
        }

        return false;
    }

    /// <summary>False only if the box is entirely outside one plane of the frustum.</summary>
    public bool Sees(Bounds box)
    {
        if (box.Max.X < box.Min.X)
            return false;
        Vector3 center = box.Center, half = box.Size / 2;
        var w = new Vector4(Matrix.M14, Matrix.M24, Matrix.M34, Matrix.M44);
        var x = new Vector4(Matrix.M11, Matrix.M21, Matrix.M31, Matrix.M41);
        var y = new Vector4(Matrix.M12, Matrix.M22, Matrix.M32, Matrix.M42);
        var z = new Vector4(Matrix.M13, Matrix.M23, Matrix.M33, Matrix.M43);
        return Reaches(w + x, center, half) && Reaches(w - x, center, half) && Reaches(w + y, center, half)
            && Reaches(w - y, center, half) && Reaches(w + z, center, half) && Reaches(w - z, center, half);
    }

    private static bool Reaches(Vector4 border, Vector3 center, Vector3 half)
    {
        var normal = new Vector3(border.X, border.Y, border.Z);
        return Vector3.Dot(normal, center) + border.W + Vector3.Dot(Vector3.Abs(normal), half) >= 0;
    }
}
