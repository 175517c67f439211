namespace Ironvale.Game.Core;

/// <summary>Arc interpolation for projectiles and flying icons. Heights and apexes are fractions of the distance.</summary>
public static partial class Util
{
    public static Vector3 LerpArc3(Vector3 start, Vector3 end, Vector3 normal, float heightPercent, float apexPercent, float delta)
    {
        if (Approximately(heightPercent, 0))
            return Maths.Lerp(start, end, delta);
        Vector3 control = start + (end - start) * apexPercent + normal * (Vector3.Distance(start, end) * heightPercent);
        return Bend(start, control, end, delta);
    }

    public static Vector3 LerpArc3(Vector3 start, Vector3 end, float heightPercent, float apexPercent, float delta) =>
        LerpArc3(start, end, Vector3.UnitY, heightPercent, apexPercent, delta);

    public static Vector3 LerpArc2(Vector3 start, Vector3 end, float heightPercent, float delta) =>
        LerpArc3(start, end, heightPercent, .5f, delta);

    /// <summary>Leaves the start at an angle above the straight line.</summary>
    public static Vector3 LerpArc1(Vector3 start, Vector3 end, float angle, float delta)
    {
        Vector3 way = end - start;
        Vector3 axis = Vector3.Normalize(Vector3.Cross(Vector3.Normalize(way), Vector3.UnitY));
        Vector3 rising = Vector3.Normalize(Vector3.Transform(way, Maths.AngleAxis(angle, axis)));
        Vector3 level = VectorXZ(way, 0);
        float reach = level.Length() * .5f / Vector3.Dot(Vector3.Normalize(level), rising);
        return Bend(start, start + rising * reach, end, delta);
    }

    /// <summary>In screen space; the arc never bends downwards.</summary>
    public static Vector2 Lerp2DArc4(Vector2 start, Vector2 end, float heightPercent, float apexPercent, float delta)
    {
        Vector2 way = end - start;
        float distance = way.Length();
        if (Approximately(distance, 0))
            return end;
        delta = Maths.Clamp01(delta);
        if (Approximately(heightPercent, 0))
            return Vector2.Lerp(start, end, delta);
        return Bend(start, start + way * apexPercent + SideOf(way / distance) * distance * heightPercent, end, delta);
    }

    /// <summary>In screen space; leaves or reaches the upper end vertically, so that it doesn't cross what stands beside it.</summary>
    public static Vector2 Lerp2DPlumb(Vector2 start, Vector2 end, float apexPercent, float delta) =>
        Bend(start, new Vector2(start.Y > end.Y ? start.X : end.X, float.Lerp(start.Y, end.Y, apexPercent)), end, Maths.Clamp01(delta));

    /// <summary>In screen space; reaches the end vertically from below, wherever it starts.</summary>
    /// <param name="rise">How far below the end it turns upwards, as a fraction of the distance.</param>
    public static Vector2 Lerp2DRising(Vector2 start, Vector2 end, float rise, float delta) =>
        Bend(start, end - new Vector2(0, MathF.Max(rise * Vector2.Distance(start, end), (end.Y - start.Y) / 2)), end, Maths.Clamp01(delta));

    /// <summary>In screen space; passes below what stands between start and end, and reaches the end vertically.</summary>
    /// <param name="dip">How far below the lower end it swings, as a fraction of the distance; its lowest point is about half as deep.</param>
    public static Vector2 Lerp2DDipping(Vector2 start, Vector2 end, float dip, float delta)
    {
        const float FIRST_SHARE = .2f;
        float low = MathF.Min(start.Y, end.Y) - dip * Vector2.Distance(start, end);
        Vector2 first = new(float.Lerp(start.X, end.X, FIRST_SHARE), low), second = new(end.X, low);
        delta = Maths.Clamp01(delta);
        return Vector2.Lerp(Bend(start, first, second, delta), Bend(first, second, end, delta), delta);
    }

    /// <summary>Leaves towards the control point, and arrives from there.</summary>
    public static Vector2 Bend(Vector2 start, Vector2 control, Vector2 end, float delta) =>
        Vector2.Lerp(Vector2.Lerp(start, control, delta), Vector2.Lerp(control, end, delta), delta);

    /// <summary>The upward normal of a direction; left for straight up, right for straight down.</summary>
    private static Vector2 SideOf(Vector2 direction) =>
        direction.X >= 0 ? new Vector2(-direction.Y, direction.X) : new Vector2(direction.Y, -direction.X);

    private static Vector3 Bend(Vector3 start, Vector3 control, Vector3 end, float delta) =>
        Maths.Lerp(Maths.Lerp(start, control, delta), Maths.Lerp(control, end, delta), delta);
}
