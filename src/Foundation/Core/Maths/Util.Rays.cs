namespace Ironvale.Game.Core;

/// <summary>Intersections of rays with each other and with the ground.</summary>
public static partial class Util
{
    /// <summary>Intersects the ray's infinite line with the ground; returns zero for a horizontal ray.</summary>
    public static Vector3 RayToGround(Ray ray) =>
        Approximately(ray.Direction.Y, 0) ? Vector3.Zero : ray.At(-ray.Origin.Y / ray.Direction.Y) with { Y = 0 };

    /// <summary>True if the intersection lies ahead of the first ray; the second is treated as an infinite line.</summary>
    public static bool RayRayIntersection2D(Ray2D ray1, Ray2D ray2, out Vector2 point)
    {
        point = Vector2.Zero;
        if (Approximately(MathF.Abs(Vector2.Dot(ray1.Direction, ray2.Direction)), 1))
            return false;
        float distance = Cross2(ray2.Origin - ray1.Origin, ray2.Direction) / Cross2(ray1.Direction, ray2.Direction);
        point = ray1.At(distance);
        return distance > 0;
    }

    public static bool RayRayIntersection(Ray ray1, Ray ray2, out Vector3 point)
    {
        point = Vector3.Zero;
        Vector3 way = ray2.Origin - ray1.Origin, normal = Vector3.Cross(ray1.Direction, ray2.Direction);
        if (MathF.Abs(Vector3.Dot(way, normal)) >= EPSILON || normal.LengthSquared() == 0)
            return false;
        point = ray1.At(Vector3.Dot(Vector3.Cross(way, ray2.Direction), normal) / normal.LengthSquared());
        return true;
    }
}
