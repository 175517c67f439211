/*
 * Intersects a ray with a capsule in local space, trying the cylinder between the caps first and
 * the two cap spheres only if that fails.
 */
namespace Ironvale.Engine;

/// <summary>An upright capsule.</summary>
public sealed class CapsuleCollider : Collider
{
    [Authored]
    public Vector3 Center { get; set; }

    [Authored]
    public float Radius { get; set; } = .5f;

    /// <summary>Including both caps.</summary>
    [Authored]
    public float Height { get; set; } = 1;

    public override Bounds Bounds
    {
        get
        {
            // A height below twice the radius counts as a sphere, matching the clamp to 0 in Hit.
            var half = new Vector3(Radius, MathF.Max(Height / 2, Radius), Radius);
            return new Bounds(Center - half, Center + half).Transform(Transform.Matrix);
        }
    }

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        float straight = MathF.Max(Height / 2 - Radius, 0);
        Vector3 way = origin - Center;
        float side = HitRound(new Vector3(way.X, 0, way.Z), new Vector3(direction.X, 0, direction.Z));
        // A vertical ray makes side 0 / 0, and NaN fails this comparison, so the caps decide.
        if (MathF.Abs(way.Y + direction.Y * side) <= straight)
            return side;
        float top = HitRound(way - new Vector3(0, straight, 0), direction), bottom = HitRound(way + new Vector3(0, straight, 0), direction);
        return float.MinNumber(top, bottom);
    }

    /// <summary>Intersects a ray with a sphere at the origin, or with the cylinder as seen from above.</summary>
    private float HitRound(Vector3 origin, Vector3 direction)
    {
        float a = direction.LengthSquared(), b = Vector3.Dot(origin, direction), c = origin.LengthSquared() - Radius * Radius;
        // The smaller root is where the ray enters; on a miss the square root of a negative number
        // gives NaN.
        return (-b - MathF.Sqrt(b * b - a * c)) / a;
    }
}
