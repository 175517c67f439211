namespace Ironvale.Engine;

/// <summary>A box that moves and rotates with its object.</summary>
public sealed class BoxCollider : Collider
{
    [Authored]
    public Vector3 Center { get; set; }

    [Authored]
    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => new Bounds(Center - Size / 2, Center + Size / 2).Transform(Transform.Matrix);

    protected override float Hit(Vector3 origin, Vector3 direction)
    {
        Vector3 a = (Center - Size / 2 - origin) / direction, b = (Center + Size / 2 - origin) / direction;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float into = MathF.Max(MathF.Max(near.X, near.Y), near.Z), outOf = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
        return into <= outOf ? into : float.NaN;
    }
}
