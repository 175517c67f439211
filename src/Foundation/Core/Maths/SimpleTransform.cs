/*
 * Holds a pose by value, so it stays valid after the object it was read from is gone. Poses are
 * read from a Transform, a scene object or another pose, changed or combined here, and written
 * back with SetTransform. Check what a method changes before sharing an instance: Apply and
 * Reflect2D overwrite their argument, while the conversions, Lerp and the 3D reflections return a
 * new pose.
 */
namespace Ironvale.Game.Core;

/// <summary>A position and rotation without parent or scale, which can outlive its object.</summary>
public sealed class SimpleTransform
{
    private Vector3 m_Position;
    /// <summary>
    /// Set explicitly because a default quaternion is all zeros, which is not a rotation.
    /// Constructors with a missing source rely on this and leave the pose at the origin, unrotated.
    /// </summary>
    private Quaternion m_Rotation = Quaternion.Identity;

    public SimpleTransform()
    {
    }

    public SimpleTransform(Vector3 position, Quaternion rotation) => Set(position, rotation);

    public SimpleTransform(Transform? transform)
    {
        if (transform.Exists())
            Set(transform.Position, transform.Rotation);
    }

    /// <summary>
    /// A missing object is passed on as a null transform, which gives the default pose.
    /// </summary>
    public SimpleTransform(SceneObject? thing)
        : this(thing.Exists() ? thing.Transform : null)
    {
    }

    public SimpleTransform(SimpleTransform? copy) => Copy(copy);

    public Vector3 GetPosition() => m_Position;

    public void SetPosition(Vector3 position) => m_Position = position;

    public Quaternion GetRotation() => m_Rotation;

    public void SetRotation(Quaternion rotation) => m_Rotation = rotation;

    public Vector3 GetForward() => Vector3.Transform(Vector3.UnitZ, m_Rotation);

    public Vector3 GetUp() => Vector3.Transform(Vector3.UnitY, m_Rotation);

    public Vector3 GetRight() => Vector3.Transform(Vector3.UnitX, m_Rotation);

    /// <summary>
    /// Null leaves this pose as it was.
    /// </summary>
    public void Copy(SimpleTransform? other)
    {
        if (other != null)
            Set(other.m_Position, other.m_Rotation);
    }

    public void Set(Vector3 position, Quaternion rotation)
    {
        m_Position = position;
        m_Rotation = rotation;
    }

    /// <summary>
    /// The offset is added along the outer axes; the pose's own rotation does not turn it.
    /// </summary>
    public void Translate(Vector3 offset) => m_Position += offset;

    /// <summary>Rotates about the local axes.</summary>
    public void Rotate(Quaternion offset) => m_Rotation *= offset;

    public void SetTransform(Transform? transform)
    {
        if (!transform.Exists())
            return;
        transform.Position = m_Position;
        transform.Rotation = m_Rotation;
    }

    /// <summary>Transforms another pose by this one; unlike <see cref="LocalToGlobal"/>, the other's rotation is applied last.</summary>
    public void Apply(SimpleTransform other) =>
        other.Set(Vector3.Transform(other.m_Position, m_Rotation) + m_Position, other.m_Rotation * m_Rotation);

    /// <summary>
    /// A missing argument gives the default pose, not null. The local rotation acts first, then the
    /// parent's. With a parent at (10, 0, 0) facing +X, the local point (0, 0, 1) becomes (11, 0,
    /// 0).
    /// </summary>
    public static SimpleTransform LocalToGlobal(SimpleTransform? local, SimpleTransform? parent) =>
        local == null || parent == null
            ? new SimpleTransform()
            : new SimpleTransform(Vector3.Transform(local.m_Position, parent.m_Rotation) + parent.m_Position, parent.m_Rotation * local.m_Rotation);

    public static SimpleTransform GlobalToLocal(SimpleTransform? child, SimpleTransform? parent)
    {
        if (child == null || parent == null)
            return new SimpleTransform();
        // Undoes LocalToGlobal in reverse order: the parent's position is subtracted before its
        // rotation is undone, so (11, 0, 0) in that example returns to (0, 0, 1).
        Quaternion back = Quaternion.Inverse(parent.m_Rotation);
        return new SimpleTransform(Vector3.Transform(child.m_Position - parent.m_Position, back), back * child.m_Rotation);
    }

    public static SimpleTransform Lerp(SimpleTransform from, SimpleTransform to, float delta) =>
        new(Maths.Lerp(from.m_Position, to.m_Position, delta), Maths.Blend(from.m_Rotation, to.m_Rotation, delta));

    /// <summary>Reflects the pose in a vertical plane through a line on the ground.</summary>
    public static SimpleTransform Reflect2D(SimpleTransform orientation, Ray2D mirror)
    {
        // Taken before Set overwrites the pose. Mirroring a point one unit ahead as well as the
        // position yields the mirrored view direction.
        Vector3 ahead = orientation.m_Position + orientation.GetForward();
        Vector3 position = Reflect(orientation.m_Position, mirror), target = Reflect(ahead, mirror);
        // Heights are kept, so the pitch survives, but looking with a fixed up vector drops any
        // roll.
        orientation.Set(position, Maths.Look(target - position, Vector3.UnitY));
        return orientation;
    }

    public static SimpleTransform Reflect3D(SimpleTransform orientation, Vector3 planePoint, Vector3 planeNormal)
    {
        Vector3 normal = Vector3.Normalize(planeNormal);
        (float degrees, Vector3 axis) = Maths.ToAngleAxis(orientation.m_Rotation);
        // A mirror reverses the sense of a turn, hence the negated angle. For a wall with normal
        // X, a turn of 30 degrees about Y keeps its axis and becomes -30.
        return new SimpleTransform(
            Reflect(orientation.m_Position, planePoint, normal),
            Maths.AngleAxis(-degrees, Vector3.Reflect(axis, normal)));
    }

    /// <summary>
    /// Approximates a reflection with a proper rotation: the two least affected axes are mirrored and the third is rebuilt.
    /// </summary>
    public static SimpleTransform FudgedReflect3D(SimpleTransform orientation, Vector3 planePoint, Vector3 planeNormal)
    {
        Vector3 normal = Vector3.Normalize(planeNormal), place = orientation.m_Position;
        // The distance from the plane to the tip of an axis one unit long, drawn from the
        // position.
        float Depth(Vector3 tip) => MathF.Abs(Vector3.Dot(place + tip - planePoint, normal));
        Vector3 Image(Vector3 axis) => Vector3.Reflect(axis, normal);

        Vector3 forward = orientation.GetForward(), up = orientation.GetUp(), right = orientation.GetRight();
        float f = Depth(forward), u = Depth(up), r = Depth(right);
        // The axis whose tip is farthest from the plane is rebuilt, with ties going to right, then
        // forward. Mirroring all three would give a left-handed set that no quaternion can
        // express; the cross product makes the third axis point opposite to its mirror image.
        Quaternion turn = f <= r && r >= u
            ? Maths.Look(Image(forward), Image(up))
            : f >= u && f >= r
                ? Maths.Look(Vector3.Cross(Image(right), Image(up)), Image(up))
                : Maths.Look(Image(forward), Vector3.Cross(Image(forward), Image(right)));
        return new SimpleTransform(Reflect(place, planePoint, normal), turn);
    }

    /// <summary>
    /// The normal must have length 1. A point 3 in front of the plane moves back by 6 and ends 3
    /// behind it.
    /// </summary>
    private static Vector3 Reflect(Vector3 point, Vector3 planePoint, Vector3 normal) =>
        point - normal * (2 * Vector3.Dot(point - planePoint, normal));

    private static Vector3 Reflect(Vector3 point, Ray2D mirror)
    {
        Vector2 flat = Util.Vector3To2(point);
        // The image lies as far beyond the projected point as the original lies before it: 3
        // projected to 5 gives 7. The height is unchanged.
        return Util.Vector2To3(2 * Util.ProjectOntoRay2D(flat, mirror) - flat, point.Y);
    }
}
