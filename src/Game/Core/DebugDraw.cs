namespace Ironvale.Game.Core;

/// <summary>Lines in the world for developers, seen while a switch is on. Each goes after some seconds; with 0 it lasts a frame.</summary>
public static class DebugDraw
{
    private const int CIRCLE_STEPS = 20;
    private const float WIDTH = .06f, ARC_STEP = 5, SHORTEST = .001f;

    public static void Line(DebugOption option, Vector3 from, Vector3 to, Color color, float duration = 0)
    {
        if (option.IsSet())
            Show([from, to], color, duration);
    }

    /// <summary>Level, at its middle's height.</summary>
    public static void Circle(DebugOption option, Vector3 middle, float radius, Color color, float duration = 0)
    {
        if (!option.IsSet())
            return;
        var points = new Vector3[CIRCLE_STEPS + 1];
        for (int i = 0; i < points.Length; i++)
            points[i] = middle + Turned(Vector3.UnitX, 360f / CIRCLE_STEPS * i) * radius;
        Show(points, color, duration);
    }

    /// <summary>A level fan around a direction, with both its edges.</summary>
    public static void Arc(DebugOption option, Vector3 middle, Vector3 forward, float degrees, Color color, float duration = 0)
    {
        if (!option.IsSet())
            return;
        int steps = (int)(degrees / ARC_STEP) + 1;
        List<Vector3> points = [middle];
        for (int i = 0; i <= steps; i++)
            points.Add(middle + Turned(forward, degrees / steps * i - degrees / 2));
        points.Add(middle);
        Show([.. points], color, duration);
    }

    private static Vector3 Turned(Vector3 way, float degrees) =>
        Vector3.Transform(way, Quaternion.CreateFromAxisAngle(Vector3.UnitY, degrees * MathF.PI / 180));

    private static void Show(Vector3[] points, Color color, float duration)
    {
        SceneObject drawing = World.Create("DebugLine");
        LineRenderer line = drawing.Add<LineRenderer>();
        (line.Points, line.Color, line.EndColor, line.Width, line.EndWidth) = (points, color, color, WIDTH, WIDTH);
        World.Destroy(drawing, MathF.Max(duration, SHORTEST));
    }
}
