namespace Ironvale.Engine;

/// <summary>
/// A rectangle on a canvas. Its edges are tied to two anchors, given as fractions of the parent's rectangle, so it follows when the parent
/// is resized. It rotates and scales around the pivot, a fraction of its own rectangle.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 s_Half = new(.5f);

    private Vector2 m_AnchorMin = s_Half;
    private Vector2 m_AnchorMax = s_Half;
    private Vector2 m_Pivot = s_Half;
    private Vector2 m_AnchoredPosition;
    private Vector2 m_SizeDelta = new(100);
    private Rect m_Rect = new(-50, -50, 100, 100);

    /// <summary>The lower left anchor as a fraction of the parent's rectangle.</summary>
    [Authored]
    public Vector2 AnchorMin
    {
        get => m_AnchorMin;
        set => Change(ref m_AnchorMin, value);
    }

    [Authored]
    public Vector2 AnchorMax
    {
        get => m_AnchorMax;
        set => Change(ref m_AnchorMax, value);
    }

    /// <summary>May lie outside of 0 to 1.</summary>
    [Authored]
    public Vector2 Pivot
    {
        get => m_Pivot;
        set => Change(ref m_Pivot, value);
    }

    /// <summary>The offset from the anchor point to the pivot.</summary>
    [Authored]
    public Vector2 AnchoredPosition
    {
        get => m_AnchoredPosition;
        set => Change(ref m_AnchoredPosition, value);
    }

    public Vector3 AnchoredPosition3D
    {
        get => new(m_AnchoredPosition, LocalPosition.Z);
        set
        {
            base.LocalPosition = LocalPosition with { Z = value.Z };
            AnchoredPosition = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>How much larger the rectangle is than the distance between its anchors.</summary>
    [Authored]
    public Vector2 SizeDelta
    {
        get => m_SizeDelta;
        set => Change(ref m_SizeDelta, value);
    }

    /// <summary>The lower left corner relative to the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => m_AnchoredPosition - m_SizeDelta * m_Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner relative to the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => m_AnchoredPosition + m_SizeDelta * (Vector2.One - m_Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    /// <summary>The local rectangle, with the pivot as its origin.</summary>
    public Rect Rect => m_Rect;

    public Vector2 Size => m_Rect.Size;

    public override Vector3 LocalPosition
    {
        get => base.LocalPosition;
        set
        {
            base.LocalPosition = value;
            m_AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint(ParentRect);
        }
    }

    /// <summary>The outermost canvas on this object or an ancestor.</summary>
    public Canvas? Canvas => Object.GetHighest<Canvas>();

    /// <summary>The enabled graphic on this object, if any; graphics register themselves.</summary>
    internal Graphic? Graphic { get; set; }

    internal Group? Group { get; set; }

    internal Mask? Mask { get; set; }

    internal Control? Control { get; set; }

    internal Canvas? OwnCanvas { get; set; }

    private Rect ParentRect => Parent is RectTransform parent ? parent.Rect : default;

    /// <summary>Changes the size along one axis and keeps anchors and pivot.</summary>
    public void SetSize(Axis axis, float value)
    {
        Vector2 spread = ParentRect.Size * (m_AnchorMax - m_AnchorMin);
        SizeDelta = axis == Axis.Horizontal ? m_SizeDelta with { X = value - spread.X } : m_SizeDelta with { Y = value - spread.Y };
    }

    /// <summary>Stretches the rectangle over its whole parent.</summary>
    public void Fill()
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        SetOffsets(Vector2.Zero, Vector2.Zero);
    }

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        m_SizeDelta = max - min;
        m_AnchoredPosition = min + m_SizeDelta * m_Pivot;
        Arrange();
    }

    /// <summary>Bottom left, top left, top right, bottom right.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        Rect rect = Rect;
        Matrix4x4 matrix = Matrix;
        corners[0] = Vector3.Transform(new Vector3(rect.X, rect.Y, 0), matrix);
        corners[1] = Vector3.Transform(new Vector3(rect.X, rect.Top, 0), matrix);
        corners[2] = Vector3.Transform(new Vector3(rect.Right, rect.Top, 0), matrix);
        corners[3] = Vector3.Transform(new Vector3(rect.Right, rect.Y, 0), matrix);
    }

    /// <summary>Its axis-aligned bounds in screen pixels.</summary>
    public Rect ScreenRect
    {
        get
        {
            Span<Vector3> corners = stackalloc Vector3[4];
            GetWorldCorners(corners);
            Canvas? canvas = Canvas;
            Vector2 min = new(float.MaxValue), max = new(float.MinValue);
            foreach (Vector3 corner in corners)
            {
                Vector2 pixel = canvas.Exists() ? canvas.ToScreen(corner) : new Vector2(corner.X, corner.Y);
                min = Vector2.Min(min, pixel);
                max = Vector2.Max(max, pixel);
            }

            return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
        }
    }

    /// <summary>Whether a screen point is inside the rectangle, taking rotation into account.</summary>
    public bool Contains(Vector2 screenPoint) => ToLocal(screenPoint) is { } point && Rect.Contains(point);

    /// <summary>Projects a screen point onto the rectangle's plane; null if the plane is seen edge-on.</summary>
    public Vector2? ToLocal(Vector2 screenPoint) => ToLocal(screenPoint, Canvas);

    internal Vector2? ToLocal(Vector2 screenPoint, Canvas? canvas)
    {
        Ray ray = canvas.Exists() ? canvas.ScreenRay(screenPoint) : Canvas.PixelRay(screenPoint);
        if (!Matrix4x4.Invert(Matrix, out Matrix4x4 inverse))
            return null;
        Vector3 from = Vector3.Transform(ray.Origin, inverse), way = Vector3.TransformNormal(ray.Direction, inverse);
        if (MathF.Abs(way.Z) < 1e-9f)
            return null;
        Vector3 point = from - way * (from.Z / way.Z);
        return new Vector2(point.X, point.Y);
    }

    /// <summary>Returns the world point under a screen point, in the rectangle's plane.</summary>
    public Vector3? ToWorld(Vector2 screenPoint) =>
        ToLocal(screenPoint) is { } point ? ToWorld(new Vector3(point, 0)) : null;

    protected internal override void WhenChildrenChanged() => LayoutPass.Mark(this);

    protected internal override void WhenParentChanged()
    {
        Arrange();
        LayoutPass.Mark(this);
    }

    private void Change(ref Vector2 field, Vector2 value)
    {
        if (IsDestroyed || field == value)
            return;
        field = value;
        Arrange();
    }

    /// <summary>Recomputes position and size from the parent's rectangle, then the children's if it changed.</summary>
    private void Arrange()
    {
        Rect parent = ParentRect, before = m_Rect;
        Vector2 size = m_SizeDelta + parent.Size * (m_AnchorMax - m_AnchorMin), corner = -m_Pivot * size;
        m_Rect = new Rect(corner.X, corner.Y, size.X, size.Y);
        base.LocalPosition = new Vector3(AnchorPoint(parent) + m_AnchoredPosition, base.LocalPosition.Z);
        if (m_Rect == before)
            return;
        LayoutPass.Mark(this);
        for (int i = 0; i < ChildCount; i++)
            (Child(i) as RectTransform)?.Arrange();
    }

    private Vector2 AnchorPoint(Rect parent) =>
        parent.Position + parent.Size * (m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot);
}
