namespace Ironvale.Engine;

/// <summary>Positions its active children. When disabled, it leaves them where they are.</summary>
public abstract class LayoutGroup : Behaviour, IUiComponent, ILayoutSize
{
    private readonly List<RectTransform> m_Members = [];
    private Vector4 m_Padding;
    private Vector2 m_Spacing;
    private Align m_Align;

    /// <summary>Left, bottom, right, top.</summary>
    [Authored]
    public Vector4 Padding
    {
        get => m_Padding;
        set => Change(ref m_Padding, value);
    }

    [Authored]
    public Align Align
    {
        get => m_Align;
        set => Change(ref m_Align, value);
    }

    protected RectTransform Rect => (RectTransform)Transform;

    private protected Vector2 Gap
    {
        get => m_Spacing;
        set => Change(ref m_Spacing, value);
    }

    protected internal override void WhenEnabled() => LayoutPass.Mark(Rect);

    public abstract float Minimum(Axis axis);

    public abstract float Preferred(Axis axis);

    public virtual float Flexible(Axis axis) => 0;

    /// <summary>Positions the children along one axis; horizontal runs first.</summary>
    internal abstract void Arrange(Axis axis);

    /// <summary>The active children that are not ignored; valid until the next call.</summary>
    private protected List<RectTransform> Members()
    {
        m_Members.Clear();
        for (int i = 0; i < Transform.ChildCount; i++)
        {
            if (Transform.Child(i) is RectTransform { Object.Active: true } child && child.Object.Get<LayoutEntry>() is not { Ignored: true })
                m_Members.Add(child);
        }

        return m_Members;
    }

    private protected float Edges(Axis axis) => axis == Axis.Horizontal ? m_Padding.X + m_Padding.Z : m_Padding.Y + m_Padding.W;

    /// <summary>Positions a child at a distance from the left or top inner edge.</summary>
    private protected void Place(RectTransform child, Axis axis, float at, float size)
    {
        child.SetSize(axis, size);
        Rect own = Rect.Rect;
        float corner = axis == Axis.Horizontal ? own.X + m_Padding.X + at : own.Top - m_Padding.W - at - size;
        float pivot = corner + size * LayoutSize.Along(child.Pivot, axis);
        Vector3 place = child.LocalPosition;
        child.LocalPosition = axis == Axis.Horizontal ? place with { X = pivot } : place with { Y = pivot };
    }

    private protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        if (Object != null)
            LayoutPass.Mark(Rect);
    }
}
