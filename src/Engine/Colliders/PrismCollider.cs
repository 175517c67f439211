/*
 * Finds where a ray enters an extruded polygon, in local space. Hit takes the nearest of both lids
 * and all walls, each of which returns NaN on a miss. Walls count from either side, so the winding
 * order doesn't matter.
 */
namespace Ironvale.Engine;

/// <summary>A polygon on the ground, extruded upwards.</summary>
public sealed class PrismCollider : Collider
{
    /// <summary>The polygon's points (x, z), in either winding order.</summary>
    [Authored]
    public Vector2[] Outline { get; set; } = [];

    [Authored]
    public float Bottom { get; set; } = -.5f;

    [Authored]
    public float Top { get; set; } = .5f;

    public override Bounds Bounds
    {
        get
        {
            Bounds box = Bounds.Empty;
            foreach (Vector2 corner in Outline)
                box = box.With(new Vector3(corner.X, Bottom, corner.Y)).With(new Vector3(corner.X, Top, corner.Y));
            return box.Transform(Transform.Matrix);
        }
    }

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        // Without this check, a ray from inside would report the wall or lid where it leaves.
        if (origin.Y > Bottom && origin.Y < Top && Holds(origin.X, origin.Z))
            return float.NaN;
        float nearest = float.MinNumber(HitLid(origin, direction, Bottom), HitLid(origin, direction, Top));
        for (int i = 0; i < Outline.Length; i++)
            nearest = float.MinNumber(nearest, HitWall(origin, direction, Outline[i], Outline[(i + 1) % Outline.Length]));
        return nearest;
    }

    private float HitLid(Vector3 origin, Vector3 direction, float height)
    {
        // A level ray divides by zero; z then becomes infinite or NaN, which Holds rejects.
        float distance = (height - origin.Y) / direction.Y;
        Vector3 at = origin + direction * distance;
        return distance >= 0 && Holds(at.X, at.Z) ? distance : float.NaN;
    }

    private float HitWall(Vector3 origin, Vector3 direction, Vector2 from, Vector2 to)
    {
        Vector2 way = new(direction.X, direction.Z), wall = to - from, gap = from - new Vector2(origin.X, origin.Z);
        // Zero if the ray runs parallel to the wall; along is then infinite or NaN and fails the
        // range check.
        float cross = way.X * wall.Y - way.Y * wall.X;
        float distance = (gap.X * wall.Y - gap.Y * wall.X) / cross, along = (gap.X * way.Y - gap.Y * way.X) / cross;
        float height = origin.Y + direction.Y * distance;
        return distance >= 0 && along >= 0 && along <= 1 && height >= Bottom && height <= Top ? distance : float.NaN;
    }

    /// <summary>
    /// Counts the edges crossed on the way towards +x; an odd number means inside. In the square
    /// from (0, 0) to (2, 2), the point (1, 1) crosses only the edge at x = 2.
    /// </summary>
    private bool Holds(float x, float z)
    {
        bool inside = false;
        for (int i = 0, j = Outline.Length - 1; i < Outline.Length; j = i++)
        {
            Vector2 a = Outline[i], b = Outline[j];
            // Level edges fail the first test, so the division is never by zero.
            if (a.Y > z != b.Y > z && x < (b.X - a.X) * (z - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }

        return inside;
    }
}
