namespace Ironvale.Engine;

/// <summary>An object's position, rotation and scale relative to its parent, and its node in the hierarchy.</summary>
public class Transform : Component
{
    private readonly List<Transform> m_Children = [];
    private Vector3 m_LocalPosition;
    private Quaternion m_LocalRotation = Quaternion.Identity;
    private Vector3 m_LocalScale = Vector3.One;
    private Matrix4x4 m_Matrix = Matrix4x4.Identity;
    private bool m_IsStale = true;
    private IPendingPose? m_PendingPose;

    public Transform? Parent { get; private set; }

    public Transform Root => Parent?.Root ?? this;

    public int ChildCount => m_Children.Count;

    public IReadOnlyList<Transform> Children => m_Children;

    public Transform Child(int index) => m_Children[index];

    /// <summary>Incremented whenever the world transform may have changed.</summary>
    public int Version { get; private set; }

    /// <summary>Set on roots only; use <see cref="SceneObject.Scene"/> for any object.</summary>
    internal Scene? RootScene { get; set; }

    [Authored]
    public virtual Vector3 LocalPosition
    {
        get
        {
            ApplyPendingPose();
            return m_LocalPosition;
        }
        set => Change(ref m_LocalPosition, value);
    }

    [Authored]
    public Quaternion LocalRotation
    {
        get
        {
            ApplyPendingPose();
            return m_LocalRotation;
        }
        set => Change(ref m_LocalRotation, Quaternion.Normalize(value));
    }

    [Authored]
    public Vector3 LocalScale
    {
        get
        {
            ApplyPendingPose();
            return m_LocalScale;
        }
        set => Change(ref m_LocalScale, value);
    }

    /// <summary>Degrees in 0 to 360; z is applied first, then x, then y.</summary>
    public Vector3 LocalEuler
    {
        get => Maths.ToEuler(LocalRotation);
        set => LocalRotation = Maths.FromEuler(value);
    }

    public Vector3 Position
    {
        get => Matrix.Translation;
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    public Quaternion Rotation
    {
        get => Parent == null ? LocalRotation : Parent.Rotation * LocalRotation;
        set => LocalRotation = Parent == null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    public Vector3 Euler
    {
        get => Maths.ToEuler(Rotation);
        set => Rotation = Maths.FromEuler(value);
    }

    /// <summary>The world scale; exact unless a rotated object has a non-uniformly scaled ancestor.</summary>
    public Vector3 LossyScale => Parent == null ? LocalScale : Parent.LossyScale * LocalScale;

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    /// <summary>From local to world space, for row vectors.</summary>
    public Matrix4x4 Matrix
    {
        get
        {
            if (m_IsStale)
            {
                ApplyPendingPose();
                m_Matrix = Matrix4x4.CreateScale(m_LocalScale) * Matrix4x4.CreateFromQuaternion(m_LocalRotation);
                m_Matrix.Translation = m_LocalPosition;
                if (Parent != null)
                    m_Matrix *= Parent.Matrix;
                m_IsStale = false;
            }

            return m_Matrix;
        }
    }

    public int SiblingIndex
    {
        get => Parent == null ? Scenes.RootIndex(this) : Parent.m_Children.IndexOf(this);
        set
        {
            if (Parent == null || IsDestroyed)
                return;
            Parent.m_Children.Remove(this);
            Parent.m_Children.Insert(Math.Clamp(value, 0, Parent.m_Children.Count), this);
            Parent.WhenChildrenChanged();
        }
    }

    public void SetFirst() => SiblingIndex = 0;

    public void SetLast() => SiblingIndex = int.MaxValue;

    /// <summary>Reparents the object.</summary>
    /// <param name="parent">Null makes it a root of its scene.</param>
    /// <param name="keepWorld">True keeps the world transform, false the local one.</param>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent || IsDestroyed || parent is { IsDestroyed: true } || (parent != null && parent.IsBelow(this)))
            return;
        Vector3 position = Position, scale = LossyScale;
        Quaternion rotation = Rotation;
        Scene? scene = Object.Scene;
        Link(parent, scene);
        WhenParentChanged();
        if (keepWorld)
            Restore(position, rotation, scale);
        Invalidate();
        Object.Lifecycle.RefreshTree();
    }

    private void Link(Transform? parent, Scene? scene)
    {
        Transform? former = Parent;
        if (former == null)
            RootScene?.Release(Object);
        else
            former.Forget(this);
        Parent = parent;
        former?.WhenChildrenChanged();
        if (parent == null)
        {
            scene?.Adopt(Object);
            return;
        }

        parent.m_Children.Add(this);
        parent.WhenChildrenChanged();
    }

    /// <summary>Adds a child without initializing it; trees are initialized as a whole once they are complete.</summary>
    internal void Adopt(Transform child)
    {
        child.Parent = this;
        m_Children.Add(child);
        child.WhenParentChanged();
    }

    private void Restore(Vector3 position, Quaternion rotation, Vector3 scale)
    {
        Position = position;
        Rotation = rotation;
        Vector3 above = Parent?.LossyScale ?? Vector3.One;
        LocalScale = new Vector3(Share(scale.X, above.X), Share(scale.Y, above.Y), Share(scale.Z, above.Z));
    }

    private static float Share(float whole, float above) => above == 0 ? whole : whole / above;

    internal void Unlink()
    {
        if (Parent == null)
            RootScene?.Release(Object);
        else
            Parent.Drop(this);
    }

    private void Drop(Transform child)
    {
        Forget(child);
        WhenChildrenChanged();
    }

    /// <summary>Searches from the end, because pools have thousands of children, of which the last come and go.</summary>
    private void Forget(Transform child)
    {
        for (int i = m_Children.Count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(m_Children[i], child))
                continue;
            m_Children.RemoveAt(i);
            return;
        }
    }

    public void DetachChildren()
    {
        foreach (Transform child in m_Children.ToArray())
            child.SetParent(null);
    }

    /// <summary>Also true for the object itself.</summary>
    public bool IsBelow(Transform ancestor)
    {
        for (Transform? place = this; place != null; place = place.Parent)
        {
            if (place == ancestor)
                return true;
        }

        return false;
    }

    /// <summary>Finds a descendant by its exact path ("Panel/Close"); an empty path returns null.</summary>
    public Transform? Find(string path)
    {
        if (path.Length == 0)
            return null;
        int slash = path.IndexOf('/');
        string name = slash < 0 ? path : path[..slash];
        foreach (Transform child in m_Children)
        {
            if (child.Name == name && (slash < 0 ? child : child.Find(path[(slash + 1)..])) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Tries the exact path first, then searches depth-first by name.</summary>
    public Transform? FindDeep(string name)
    {
        if (name.Length == 0)
            return null;
        if (Find(name) is { } direct)
            return direct;
        foreach (Transform child in m_Children)
        {
            if (child.FindDeep(name) is { } found)
                return found;
        }

        return null;
    }

    public Vector3 ToWorld(Vector3 point) => Vector3.Transform(point, Matrix);

    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(Matrix, out Matrix4x4 inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 DirectionToLocal(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    public void LookAt(Vector3 point, Vector3? up = null)
    {
        Vector3 way = point - Position;
        if (way.LengthSquared() > 0)
            Rotation = Maths.Look(way, up ?? Vector3.UnitY);
    }

    /// <summary>Called when the children change, for layouts and renderers that depend on them.</summary>
    protected internal virtual void WhenChildrenChanged()
    {
    }

    /// <summary>Called after the object has been reparented.</summary>
    protected internal virtual void WhenParentChanged()
    {
    }

    /// <summary>Lets something set the local values when they are next accessed.</summary>
    internal void Postpone(IPendingPose pose)
    {
        ApplyPendingPose();
        m_PendingPose = pose;
        Invalidate();
    }

    /// <summary>Takes back a pose that nothing has needed so far.</summary>
    internal void Withdraw(IPendingPose pose)
    {
        if (m_PendingPose == pose)
            m_PendingPose = null;
    }

    private void ApplyPendingPose()
    {
        if (m_PendingPose is not { } pose)
            return;
        m_PendingPose = null;
        pose.Apply();
    }

    private void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        ApplyPendingPose();
        if (IsDestroyed || field.Equals(value))
            return;
        field = value;
        Invalidate();
    }

    /// <summary>All descendants of a stale transform are stale, so the recursion stops there.</summary>
    protected void Invalidate()
    {
        Version++;
        if (m_IsStale)
            return;
        m_IsStale = true;
        for (int i = 0; i < m_Children.Count; i++)
            m_Children[i].Invalidate();
    }
}
