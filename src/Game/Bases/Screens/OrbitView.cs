namespace Ironvale.Game;

/// <summary>A camera that circles in front of a model, and the size at which the model always stays inside the picture.</summary>
/// <param name="forward">The mean direction of view.</param>
public sealed class OrbitView(Vector3 forward)
{
    public const float FOV = 20;

    private const float CAMERA_DIST = 75, RADIUS = 18, DEGREES_PER_SECOND = 10;

    /// <summary>Leaves room for moving parts.</summary>
    private const float FILLED = .94f;

    private const int STEPS = 24;

    /// <summary>The camera's position relative to the point that it looks at.</summary>
    public Vector3 EyeAt(double seconds) => EyeAtAngle((float)(seconds * DEGREES_PER_SECOND % 360));

    /// <param name="points">The model's vertices.</param>
    /// <param name="aspect">Width divided by height of the picture.</param>
    /// <returns>The point of the model to look at, and the factor by which to scale the model.</returns>
    public (Vector3 Middle, float Scale) Fit(IReadOnlyCollection<Vector3> points, float aspect)
    {
        (Vector3 right, Vector3 up, Vector3 away) = AxesOf(-forward);
        Vector3 middle = Middle(points, right) + Middle(points, up) + Middle(points, away);
        float high = MathF.Tan(float.DegreesToRadians(FOV / 2)) * FILLED, size = 0;
        for (int i = 0; i < STEPS; i++)
        {
            Vector3 eye = EyeAtAngle(i * 360f / STEPS);
            (right, up, away) = AxesOf(eye);
            foreach (Vector3 point in points)
            {
                Vector3 offset = point - middle;
                float side = MathF.Max(MathF.Abs(Vector3.Dot(offset, right)) / aspect, MathF.Abs(Vector3.Dot(offset, up)));
                size = MathF.Max(size, (side / high + Vector3.Dot(offset, away)) / eye.Length());
            }
        }

        return (middle, 1 / size);
    }

    /// <summary>The middle of the range that the points cover along an axis.</summary>
    private static Vector3 Middle(IReadOnlyCollection<Vector3> points, Vector3 axis) =>
        axis * (points.Min(point => Vector3.Dot(point, axis)) + points.Max(point => Vector3.Dot(point, axis))) / 2;

    /// <summary>The directions right, up and towards the camera.</summary>
    private static (Vector3 Right, Vector3 Up, Vector3 Away) AxesOf(Vector3 eye)
    {
        Vector3 away = Vector3.Normalize(eye), right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, away));
        return (right, Vector3.Cross(away, right), away);
    }

    private Vector3 EyeAtAngle(float degrees) => Vector3.Transform(Vector3.UnitY * RADIUS, Maths.AngleAxis(degrees, forward)) - (CAMERA_DIST * forward);
}
