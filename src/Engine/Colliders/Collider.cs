namespace Ironvale.Engine;

/// <summary>A shape that rays can hit. There is no collision response.</summary>
public abstract class Collider : Behaviour
{
    /// <summary>The world-space bounding box.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>Returns the nearest active collider that the ray hits.</summary>
    /// <param name="mask">One bit per layer.</param>
    public static Collider? Raycast(Ray ray, float length, int mask, out Vector3 point)
    {
        Collider? nearest = null;
        point = default;
        foreach (Collider collider in World.All<Collider>())
        {
            if (!collider.IsRunning || (mask & 1 << collider.Object.Layer) == 0 || !collider.Raycast(ray, length, out Vector3 hit))
                continue;
            nearest = collider;
            point = hit;
            length = Vector3.Distance(ray.Origin, hit);
        }

        return nearest;
    }

    /// <summary>Tests this collider only. A ray that starts inside it doesn't hit.</summary>
    public bool Raycast(Ray ray, float length, out Vector3 point)
    {
        point = default;
        if (!Matrix4x4.Invert(Transform.Matrix, out Matrix4x4 local))
            return false;
        float distance = Hit(Vector3.Transform(ray.Origin, local), Vector3.TransformNormal(ray.Direction, local));
        if (!(distance >= 0 && distance <= length))
            return false;
        point = ray.At(distance);
        return true;
    }

    /// <summary>Returns the distance to the surface in multiples of <paramref name="direction"/>, in local space; NaN on a miss.</summary>
    protected abstract float Hit(Vector3 origin, Vector3 direction);
}
