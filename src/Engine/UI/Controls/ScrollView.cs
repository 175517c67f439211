namespace Ironvale.Engine;

/// <summary>
/// Scrolls content that is larger than its viewport: by dragging with inertia, by wheel or from code. Dragging past the ends is elastic.
/// </summary>
public sealed class ScrollView : Behaviour, IUiComponent, IPointerDragStart, IPointerDrag, IPointerDragEnd, IPointerScroll
{
    /// <summary>Per second: how fast a coasting view slows down, and how fast the measured speed follows a drag.</summary>
    private const float DRAG = 2, FOLLOW = 11;

    /// <summary>Very long frames must not throw the content.</summary>
    private const float LONGEST_STEP = .1f;

    private const float NOTCH = 60, GLIDE = .12f, ELASTIC_SECONDS = .1f, SLOWEST = 4;

    private static readonly List<ScrollView> s_All = [];

    private Vector2 m_Velocity;
    private Vector2 m_Glide;
    private Vector2 m_LastOffset;
    private Vector2 m_ReportedPosition = new(float.NaN);
    private Vector2 m_ReportedOffset;
    private float m_Direction;

    /// <summary>If null, its own rectangle is used.</summary>
    [Authored]
    public RectTransform? Viewport { get; set; }

    [Authored]
    public RectTransform? Content { get; set; }

    [Authored]
    public bool Horizontal { get; set; }

    [Authored]
    public bool Vertical { get; set; } = true;

    /// <summary>Comes to rest only where a row begins at the upper edge, so that none stays cut off. For vertical views.</summary>
    [Authored]
    public bool StopsAtRows { get; set; }

    [Authored]
    public ScrollBar? Bar { get; set; }

    /// <summary>Raised at most once per frame when the position has changed.</summary>
    [Authored]
    public UiEvent<Vector2> Changed { get; private set; } = new();

    public bool Dragging { get; private set; }

    /// <summary>Canvas units per second.</summary>
    public Vector2 Velocity
    {
        get => m_Velocity;
        set => m_Velocity = value;
    }

    /// <summary>The normalised scroll position: x = 0 at the left, y = 1 at the top.</summary>
    public Vector2 Position
    {
        get
        {
            Vector2 range = Range, offset = Offset;
            return new Vector2(range.X > 0 ? offset.X / range.X : 0, range.Y > 0 ? 1 - offset.Y / range.Y : 1);
        }

        set
        {
            Halt();
            Offset = new Vector2(value.X, 1 - value.Y) * Range;
        }
    }

    /// <summary>Whether some of the content is hidden at the top, or on the left of a horizontal view.</summary>
    public bool HasMoreBefore => Along(Offset) > 1;

    /// <summary>Whether some of the content is hidden at the bottom, or on the right of a horizontal view.</summary>
    public bool HasMoreAfter => Along(Range - Offset) > 1;

    private RectTransform Window => Viewport.Exists() ? Viewport : (RectTransform)Transform;

    private float Scale => Window.Canvas?.ScaleFactor ?? 1;

    /// <summary>How far the content can move.</summary>
    private Vector2 Range => Content.Exists() ? Vector2.Max(Content.Size - Window.Size, Vector2.Zero) : Vector2.Zero;

    /// <summary>How far the content has moved left and up from where its top left corner meets the viewport's.</summary>
    private Vector2 Offset
    {
        get
        {
            if (!Content.Exists())
                return Vector2.Zero;
            Vector3 place = Content.LocalPosition;
            Rect content = Content.Rect, window = Window.Rect;
            return new Vector2(window.X - (place.X + content.X), place.Y + content.Top - window.Top);
        }

        set
        {
            if (!Content.Exists())
                return;
            Rect content = Content.Rect, window = Window.Rect;
            Vector3 place = Content.LocalPosition;
            Content.LocalPosition = new Vector3(
                Horizontal ? window.X - value.X - content.X : place.X,
                Vertical ? value.Y + window.Top - content.Top : place.Y,
                place.Z);
        }
    }

    /// <summary>Scrolls just far enough to make a descendant visible.</summary>
    public void Show(RectTransform inside)
    {
        Rect window = Window.ScreenRect, place = inside.ScreenRect;
        float scale = Scale;
        var way = new Vector2(
            MathF.Max(place.Right - window.Right, 0) - MathF.Max(window.X - place.X, 0),
            MathF.Max(window.Y - place.Y, 0) - MathF.Max(place.Top - window.Top, 0));
        Offset = Vector2.Clamp(Offset + way / scale, Vector2.Zero, Range);
        Halt();
    }

    /// <summary>Scrolls a descendant to the middle, as far as the content reaches.</summary>
    public void Centre(RectTransform inside)
    {
        Vector2 way = inside.ScreenRect.Center - Window.ScreenRect.Center;
        Offset = Vector2.Clamp(Offset + new Vector2(way.X, -way.Y) / Scale, Vector2.Zero, Range);
        Halt();
    }

    /// <summary>Scrolls a descendant to the upper edge, as far as the content reaches.</summary>
    /// <param name="inside">The descendant.</param>
    /// <param name="margin">How much of what comes before it stays visible, so that a soft edge doesn't fade the descendant itself.</param>
    public void StartAt(RectTransform inside, float margin = 0)
    {
        float way = Window.ScreenRect.Top - inside.ScreenRect.Top;
        Offset = Vector2.Clamp(Offset + new Vector2(0, way / Scale - margin), Vector2.Zero, Range);
        Halt();
    }

    /// <summary>Stops any remaining movement.</summary>
    public void Halt() => m_Velocity = m_Glide = Vector2.Zero;

    public void PointerDragStart(PointerEvent pointer)
    {
        Dragging = true;
        m_LastOffset = Offset;
        pointer.CancelClick();
    }

    public void PointerDrag(PointerEvent pointer)
    {
        Vector2 way = pointer.Delta / Scale * new Vector2(-1, 1), offset = Offset, range = Range;
        Offset = new Vector2(Pull(offset.X, way.X, range.X, Window.Size.X), Pull(offset.Y, way.Y, range.Y, Window.Size.Y));
    }

    public void PointerDragEnd(PointerEvent pointer) => Dragging = false;

    public void PointerScroll(PointerEvent pointer)
    {
        bool isSideways = !Vertical && Horizontal;
        m_Velocity = Vector2.Zero;
        float way = -pointer.Wheel * NOTCH;
        m_Glide += isSideways ? new Vector2(way, 0) : new Vector2(0, way);
    }

    /// <summary>
    /// The further the content is past its end, the less it follows the drag, and never by more than half the window. The sum of many
    /// short drags equals one long drag, so a low frame rate can't tear the content away.
    /// </summary>
    private static float Pull(float offset, float way, float range, float window)
    {
        float target = offset + way, end = Math.Clamp(target, 0, range), limit = MathF.Max(window, 1) / 2;
        float beyond = MathF.Abs(offset - Math.Clamp(offset, 0, range)), pull = MathF.Abs(target - end) - beyond;
        if (target == end || pull <= 0)
            return target;
        return end + (MathF.Sign(target - end) * (limit - ((limit - beyond) * MathF.Exp(-.55f * pull / limit))));
    }

    private float Along(Vector2 vector) => Horizontal ? vector.X : vector.Y;

    protected internal override void AfterFrame()
    {
        float step = Time.RealStep;
        if (step <= 0)
            return;
        if (Dragging)
            m_Velocity = Vector2.Lerp(m_Velocity, (Offset - m_LastOffset) / step, 1 - MathF.Exp(-FOLLOW * step));
        else
            Coast(MathF.Min(step, LONGEST_STEP));
        if (Offset.Y != m_LastOffset.Y)
            m_Direction = Offset.Y - m_LastOffset.Y;
        m_LastOffset = Offset;
    }

    private void Coast(float step)
    {
        Vector2 offset = Offset, range = Range, glide = m_Glide * (1 - MathF.Exp(-step / GLIDE));
        m_Glide = m_Glide.Length() < .5f ? Vector2.Zero : m_Glide - glide;
        if (glide != Vector2.Zero)
            offset = Vector2.Clamp(offset + glide, Vector2.Zero, range);
        (offset.X, m_Velocity.X) = Coast(offset.X, m_Velocity.X, range.X, step);
        (offset.Y, m_Velocity.Y) = Coast(offset.Y, m_Velocity.Y, range.Y, step);
        if (StopsAtRows && offset == Offset)
            offset.Y = Maths.Lerp(offset.Y, NextRow(offset.Y, range.Y), 1 - MathF.Exp(-step / GLIDE));
        if (offset != Offset)
            Offset = offset;
    }

    /// <summary>Returns the offset of the next row in the direction of the last movement. The first row's distance from the edge is that of all.</summary>
    private float NextRow(float offset, float range)
    {
        float top = Content!.Rect.Top, next = m_Direction > 0 ? range : 0;
        float? margin = null;
        for (int i = 0; i < Content.ChildCount; i++)
        {
            var row = (RectTransform)Content.Child(i);
            float start = top - row.LocalPosition.Y - row.Rect.Top;
            start = Math.Clamp(start - (margin ??= start), 0, range);
            if (MathF.Abs(start - offset) < .5f)
                return start;
            if (m_Direction > 0 ? start > offset && start < next : start < offset && start > next)
                next = start;
        }

        return next;
    }

    private static (float Offset, float Velocity) Coast(float offset, float velocity, float range, float step)
    {
        float end = Math.Clamp(offset, 0, range);
        if (offset != end)
        {
            float back = end + (offset - end) * MathF.Exp(-step / ELASTIC_SECONDS);
            velocity *= MathF.Exp(-step / ELASTIC_SECONDS * 2);
            return MathF.Abs(back - end) < .5f ? (end, 0) : (back + velocity * step, velocity);
        }

        float slower = velocity * MathF.Exp(-DRAG * step);
        return MathF.Abs(slower) < SLOWEST ? (offset, 0) : (offset + (velocity - slower) / DRAG, slower);
    }

    protected internal override void WhenEnabled() => s_All.Add(this);

    protected internal override void WhenDisabled()
    {
        s_All.Remove(this);
        Dragging = false;
        Halt();
    }

    /// <summary>Called after layout, because the content may have grown or shrunk.</summary>
    internal static void SettleAll()
    {
        for (int i = 0; i < s_All.Count; i++)
            Guard.Call(s_All[i], static view => view.Settle());
    }

    private void Settle()
    {
        if (Bar.Exists() && Content.Exists())
            Bar.Follow(this, Window.Size / Vector2.Max(Content.Size, Vector2.One));
        Vector2 position = Position;

        // Content that grows while the view stays at its end moves, although its relative position is the same.
        if (position == m_ReportedPosition && Offset == m_ReportedOffset)
            return;
        m_ReportedPosition = position;
        m_ReportedOffset = Offset;
        Changed.Raise(position);
    }
}
