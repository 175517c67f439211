/*
 * Tests rays against an axis-aligned box in local space; the base class transforms the ray first,
 * so the object's rotation needs no handling here.
 */
namespace Ironvale.Engine;

/// <summary>A box that moves and rotates with its object.</summary>
public sealed class BoxCollider : Collider
{
    [Authored]
    public Vector3 Center { get; set; }

    [Authored]
    public Vector3 Size { get; set; } = Vector3.One;

    public override Bounds Bounds => Box.Transform(Transform.Matrix);

    private Bounds Box => new(Center - Size / 2, Center + Size / 2);

    protected override float Hit(Vector3 origin, Vector3 direction) => Box.Hit(origin, direction);
}
