/*
 * Tests a ray against each triangle of each submesh in local space and keeps the smallest
 * distance; without a mesh nothing is hit and the bounds shrink to a point.
 */
namespace Ironvale.Engine;

/// <summary>Collides with the front faces of a mesh.</summary>
public sealed class MeshCollider : Collider
{
    [Authored]
    public Mesh? Mesh { get; set; }

    public override Bounds Bounds => Mesh?.Bounds.Transform(Transform.Matrix) ?? new Bounds(Transform.Position, Transform.Position);

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        // MinNumber ignores NaN, so missed triangles don't disturb the nearest hit.
        float nearest = float.NaN;
        for (int part = 0; part < (Mesh?.SubMeshes ?? 0); part++)
        {
            int[] triangles = Mesh!.Triangles(part);
            for (int i = 0; i < triangles.Length; i += 3)
                nearest = float.MinNumber(
                    nearest, Hit(origin, direction, Mesh.Vertices[triangles[i]], Mesh.Vertices[triangles[i + 1]], Mesh.Vertices[triangles[i + 2]]));
        }

        return nearest;
    }

    private static float Hit(Vector3 origin, Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        Vector3 ab = b - a, ac = c - a, normal = Vector3.Cross(ab, ac);
        // Positive only if the ray runs against the normal. Triangles without area give 0 and
        // leave before the divisions.
        float facing = -Vector3.Dot(direction, normal);
        if (facing <= 0)
            return float.NaN;
        Vector3 way = origin - a, turned = Vector3.Cross(way, direction);
        float distance = Vector3.Dot(way, normal) / facing, u = Vector3.Dot(ac, turned) / facing, v = -Vector3.Dot(ab, turned) / facing;
        // The hit is a + u * ab + v * ac; u = .7 with v = .5 lies beyond the edge from b to c.
        return distance >= 0 && u >= 0 && v >= 0 && u + v <= 1 ? distance : float.NaN;
    }
}
