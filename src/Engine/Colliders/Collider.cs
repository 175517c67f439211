namespace Ironvale.Engine;

/// <summary>A shape in the world that rays can hit. Nothing ever bumps into it.</summary>
public abstract class Collider : Behaviour
{
    /// <summary>The box around it, in the world.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>The nearest of the active ones on these layers.</summary>
    /// <param name="mask">A bit for each layer.</param>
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

    /// <summary>Against this one alone. A ray that begins inside doesn't hit.</summary>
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

    /// <summary>How many times the direction it takes to the surface, in the object's own space; not a number when it is missed.</summary>
    protected abstract float Hit(Vector3 origin, Vector3 direction);
}
