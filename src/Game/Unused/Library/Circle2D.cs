/*
 * Geometry on a circle given by centre and radius. Arcs are built by stepping along the tangent
 * and projecting back onto the circle, and a full circle is two such arcs. Tangent points come
 * from intersecting the circle with a second one whose diameter joins its centre to the outside
 * point.
 */
namespace Ironvale.Game.Core;

/// <summary>A circle on the ground plane, with arcs, intersections and tangents.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public readonly record struct Circle2D(Vector2 center, float radius)
{
    /// <summary>
    /// Ends the arc loop when the steps don't reach the end point, as with an interval of 0.
    /// </summary>
    private const int MOST_POINTS = 9999;

    public float sqrRadius => radius * radius;

    /// <summary>Returns points along an arc at the given spacing; both ends are projected onto the circle.</summary>
    public List<Vector2> GetArc(bool clockwise, Vector2 startPoint, Vector2 endPoint, float intervalLength)
    {
        endPoint = Snap(endPoint);
        var points = new List<Vector2> { Snap(startPoint) };
        while (Vector2.Distance(points[^1], endPoint) > intervalLength && points.Count < MOST_POINTS)
        {
            Vector2 normal = Vector2.Normalize(points[^1] - center);
            // At the circle's rightmost point, clockwise steps towards positive Y.
            Vector2 along = clockwise ? new Vector2(-normal.Y, normal.X) : new Vector2(normal.Y, -normal.X);
            // Projecting back makes the real spacing a little shorter than the interval: radius 1
            // and interval 1 turn 45 degrees, a chord of about 0.77.
            points.Add(MoveOnto(points[^1] + along * intervalLength));
        }

        points.Add(endPoint);
        return points;
    }

    public List<Vector2> GetCircle(float intervalLength)
    {
        Vector2 right = center + new Vector2(radius, 0), left = center - new Vector2(radius, 0);
        // The leftmost point appears twice in the middle, and the rightmost is both first and
        // last.
        return [.. GetArc(true, right, left, intervalLength), .. GetArc(true, left, right, intervalLength)];
    }

    /// <summary>Intersects the ray's infinite line with the circle; from inside, returns only the exit point.</summary>
    public List<Vector2> Intersection(Ray2D ray)
    {
        Vector2 origin = ray.Origin - center;
        // Coefficients of a quadratic in the ray parameter. For radius 1 at the origin and a ray
        // from (-3, 0) along (1, 0) they are 1, -6 and 8, giving parameters 4 and 2, the far point
        // first.
        float a = ray.Direction.LengthSquared(), b = 2 * Vector2.Dot(ray.Direction, origin), c = origin.LengthSquared() - sqrRadius;
        float discriminant = b * b - 4 * a * c;
        if (discriminant < 0)
            return [];
        float root = MathF.Sqrt(discriminant);
        Vector2 far = ray.At((root - b) / (2 * a));
        return Util.Approximately(discriminant, 0) || origin.Length() < radius ? [far] : [far, ray.At((-b - root) / (2 * a))];
    }

    public List<Vector2> Intersection(Circle2D circle)
    {
        Vector2 way = circle.center - center;
        float distance = way.Length(), sum = radius + circle.radius;
        if (Util.Approximately(distance, sum))
            return [center + way * (radius / sum)];
        // Too far apart, or one circle wholly inside the other.
        if (distance > sum || distance + MathF.Min(radius, circle.radius) < MathF.Max(radius, circle.radius))
            return [];
        Vector2 normal = way / distance;
        // Distance from this centre to the chord through both intersections. Radii 5 and 5 at
        // distance 6 give 3, and a half chord of 4.
        float along = (distance * distance + sqrRadius - circle.sqrRadius) / (2 * distance);
        Vector2 middle = center + normal * along, side = new Vector2(normal.Y, -normal.X) * MathF.Sqrt(MathF.Max(sqrRadius - along * along, 0));
        return [middle + side, middle - side];
    }

    /// <summary>Where the tangents from a point outside touch the circle.</summary>
    public static List<Vector2> TangetPoints(Circle2D circle, Vector2 point) =>
        circle.Intersection(new Circle2D((point + circle.center) / 2, Vector2.Distance(point, circle.center) / 2));

    public static bool InternalHomotheticCenter(Circle2D circle0, Circle2D circle1, out Vector2 point)
    {
        // Divides the line between the centres in the ratio of the radii: radii 1 and 3 with
        // centres at 0 and 4 give 1.
        point = (circle1.radius * circle0.center + circle0.radius * circle1.center) / (circle0.radius + circle1.radius);
        return true;
    }

    /// <summary>Returns false for circles of equal radius.</summary>
    public static bool ExternalHomotheticCenter(Circle2D circle0, Circle2D circle1, out Vector2 point)
    {
        (Circle2D large, Circle2D small) = circle0.radius > circle1.radius ? (circle0, circle1) : (circle1, circle0);
        // Radii 3 and 1 with centres at 0 and 4 give 6, beyond the smaller circle.
        float gap = large.radius - small.radius;
        bool exists = !Util.Approximately(gap, 0);
        point = exists ? (large.radius * small.center - small.radius * large.center) / gap : Vector2.Zero;
        return exists;
    }

    private Vector2 Snap(Vector2 point) => Util.Approximately(Vector2.Distance(point, center), radius) ? point : MoveOnto(point);

    /// <summary>
    /// The point must differ from the centre, which has no direction to project along.
    /// </summary>
    private Vector2 MoveOnto(Vector2 point) => center + Vector2.Normalize(point - center) * radius;
}
