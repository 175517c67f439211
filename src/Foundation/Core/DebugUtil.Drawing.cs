/*
 * Turns shapes into lists of points and draws them as connected lines. The public methods compute
 * corners or call one another until the points reach DrawLines, which creates one temporary line
 * object per list. The developer-run check sits there, so callers need none, but the points may be
 * computed even when nothing is drawn. Overloads with a DebugOption also require that option to be
 * set. Vector2 positions with a height are ground coordinates, X and Z, while the screen space
 * methods convert their points through the main camera.
 */
namespace Ironvale.Game.Core;

// Wire shapes, drawn in developer runs only. A duration of 0 lasts one frame.
public static partial class DebugUtil
{
    private const int CIRCLE_STEPS = 20;
    private const float LINE_WIDTH = .06f, ARC_STEP = 5, MIN_DURATION = .001f;

    /// <summary>Draws a diamond.</summary>
    public static void DrawBox(Vector3 position, Color color, float size, float duration = 0)
    {
        // Size is the full width: with 2, the six tips lie 1 from the centre. The three diamonds
        // are outlines in the XZ, XY and YZ planes and together form an octahedron.
        Vector3 x = Vector3.UnitX * size / 2, y = Vector3.UnitY * size / 2, z = Vector3.UnitZ * size / 2;
        DrawDiamond(position, z, x, color, duration);
        DrawDiamond(position, y, x, color, duration);
        DrawDiamond(position, y, z, color, duration);
    }

    /// <summary>
    /// The half diagonals put the corners at plus and minus halfWidth in X and Z, so the square
    /// lies level, with sides of twice halfWidth.
    /// </summary>
    public static void DrawSquare(Vector3 position, float halfWidth, Color color, float duration = 0) =>
        DrawDiamond(position, new Vector3(halfWidth, 0, halfWidth), new Vector3(halfWidth, 0, -halfWidth), color, duration);

    public static void DrawCircle(Vector3 position, float radius, Color color, float duration = 0)
    {
        // One point more than there are steps: after 20 steps of 18 degrees, the point at 360
        // degrees repeats the first and closes the ring.
        var points = new Vector3[CIRCLE_STEPS + 1];
        for (int i = 0; i < points.Length; i++)
            points[i] = position + Rotate(Vector3.UnitX, Vector3.UnitY, 360f / CIRCLE_STEPS * i) * radius;
        DrawLines(points, color, duration);
    }

    public static void DrawCircle(DebugOption option, Vector3 position, float radius, Color color, float duration = 0)
    {
        if (option.IsSet())
            DrawCircle(position, radius, color, duration);
    }

    public static void DrawCircle2(Vector2 position, float height, float radius, Color color, float duration = 0) =>
        DrawCircle(Lift(position, height), radius, color, duration);

    public static void DrawCapsule(Vector3 p1, Vector3 p2, float radius, Color color, float duration = 0)
    {
        DrawCircle(p1, radius, color, duration);
        DrawCircle(p2, radius, color, duration);
        // Equal ends have no direction to normalize, and the side lines would get NaN coordinates.
        if (p1 == p2)
            return;
        // For a level axis this is a horizontal offset of one radius at right angles to it, so the
        // two lines touch the circles on opposite sides.
        Vector3 side = Vector3.Cross(Vector3.Normalize(p2 - p1), Vector3.UnitY) * radius;
        DrawLines([p1 + side, p2 + side], color, duration);
        DrawLines([p1 - side, p2 - side], color, duration);
    }

    /// <summary>
    /// The direction must have length 1 for length to be the real distance between the ends.
    /// </summary>
    public static void DrawCapsule(Vector3 p1, Vector3 direction, float length, float radius, Color color, float duration = 0) =>
        DrawCapsule(p1, p1 + direction * length, radius, color, duration);

    /// <summary>Draws a fan centred on <paramref name="forward"/>, whose length is the radius.</summary>
    public static void DrawArc(Vector3 position, Vector3 up, Vector3 forward, float degrees, Color color, float duration = 0)
    {
        // The extra step keeps the divisor below from being zero for small angles. With 90 degrees
        // there are 19 steps of about 4.7 degrees, running from -45 to 45.
        int steps = (int)(degrees / ARC_STEP) + 1;
        List<Vector3> points = [position];
        for (int i = 0; i <= steps; i++)
            points.Add(position + Rotate(forward, up, degrees / steps * i - degrees / 2));
        // Starting and ending at the centre adds both straight edges of the fan.
        DrawLines([.. points, position], color, duration);
    }

    public static void DrawArc2(Vector2 position, Vector2 forward, float degrees, float height, Color color, float duration = 0) =>
        DrawArc(Lift(position, height), Vector3.UnitY, Lift(forward, 0), degrees, color, duration);

    public static void DrawLine2(Vector2 p1, Vector2 p2, float height, Color color, float duration = 0) =>
        DrawLines([Lift(p1, height), Lift(p2, height)], color, duration);

    public static void DrawLine2(DebugOption option, Vector2 p1, Vector2 p2, float height, Color color, float duration = 0) =>
        DrawLine2(option, Lift(p1, height), Lift(p2, height), color, duration);

    public static void DrawLine2(DebugOption option, Vector3 p1, Vector3 p2, Color color, float duration = 0)
    {
        if (option.IsSet())
            DrawLines([p1, p2], color, duration);
    }

    public static void DrawRay(DebugOption option, Vector3 start, Vector3 direction, Color color, float duration = 0) =>
        DrawLine2(option, start, start + direction, color, duration);

    public static void DrawRay2(Vector2 start, Vector2 direction, float height, Color color, float duration = 0) =>
        DrawLine2(start, start + direction, height, color, duration);

    public static void DrawLineScreenSpace(Vector2 p1, Vector2 p2, Color color, float duration = 0)
    {
        // Both points get the near distance as their depth, which places the line at the front of
        // the view. Without a main camera nothing is drawn.
        if (Camera.Main is { } camera)
            DrawLines([camera.ToWorld(new Vector3(p1, camera.Near)), camera.ToWorld(new Vector3(p2, camera.Near))], color, duration);
    }

    public static void DrawRectScreenSpace(Rect rect, Color color, float duration = 0)
    {
        float right = rect.X + rect.Width, top = rect.Y + rect.Height;
        Vector2[] corners = [new(rect.X, rect.Y), new(rect.X, top), new(right, top), new(right, rect.Y)];
        for (int i = 0; i < corners.Length; i++)
            DrawLineScreenSpace(corners[i], corners[(i + 1) % corners.Length], color, duration);
    }

    /// <summary>
    /// The second ground coordinate becomes Z, because Y is up in the world.
    /// </summary>
    private static Vector3 Lift(Vector2 point, float height) => new(point.X, height, point.Y);

    /// <summary>
    /// The axis must have length 1, or the quaternion is not a pure rotation.
    /// </summary>
    private static Vector3 Rotate(Vector3 vector, Vector3 axis, float degrees) =>
        Vector3.Transform(vector, Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees)));

    /// <summary>
    /// Here a and b are half diagonals from the centre. The first corner is repeated to close the
    /// outline.
    /// </summary>
    public static void DrawDiamond(Vector3 center, Vector3 a, Vector3 b, Color color, float duration) =>
        DrawLines([center + a, center + b, center - a, center - b, center + a], color, duration);

    private static void DrawLines(Vector3[] points, Color color, float duration)
    {
        // This applies even to an option that is allowed in releases and set there.
        if (!DebugOption.IsDeveloperRun)
            return;
        SceneObject drawing = World.Create("DebugLine");
        LineRenderer line = drawing.Add<LineRenderer>();
        line.Points = points;
        line.Color = color;
        line.EndColor = color;
        line.Width = LINE_WIDTH;
        line.EndWidth = LINE_WIDTH;
        // The object is removed by this timer alone, so callers have nothing to clean up; zero and
        // negative durations are raised to the minimum.
        World.Destroy(drawing, MathF.Max(duration, MIN_DURATION));
    }
}
