namespace Ironvale.Engine;

/// <summary>The track of a <see cref="ScrollView"/>. Its thumb can be dragged; a press beside the thumb moves it there.</summary>
public sealed class ScrollBar : Behaviour, IUiComponent, IPointerDown, IPointerDragStart, IPointerDrag
{
    /// <summary>Keeps the thumb large enough to grab with long content.</summary>
    private const float SHORTEST_THUMB = 28;

    private ScrollView? m_View;

    // These three are fractions of the track's length, from its left or lower end.
    private float m_ThumbStart = float.NaN;
    private float m_ThumbLength;
    private float m_GripInThumb;

    [Authored]
    public RectTransform? Thumb { get; set; }

    /// <summary>What the thumb slides in; hidden with it when there is nothing to scroll.</summary>
    [Authored]
    public SceneObject? Groove { get; set; }

    [Authored]
    public bool Horizontal { get; set; }

    private RectTransform Track => (RectTransform)Transform;

    public void PointerDown(PointerEvent pointer)
    {
        float grip = PlaceOf(pointer) - m_ThumbStart;
        m_GripInThumb = grip >= 0 && grip <= m_ThumbLength ? grip : m_ThumbLength / 2;
        PointerDrag(pointer);
    }

    /// <summary>Keeps an enclosing scroll view from taking the drag.</summary>
    public void PointerDragStart(PointerEvent pointer)
    {
    }

    public void PointerDrag(PointerEvent pointer)
    {
        if (m_View.Exists() && m_ThumbLength < 1)
            m_View.Position = Move(m_View.Position, Maths.Clamp01((PlaceOf(pointer) - m_GripInThumb) / (1 - m_ThumbLength)));
    }

    /// <param name="visibleShare">The viewport's size divided by the content's.</param>
    internal void Follow(ScrollView view, Vector2 visibleShare)
    {
        m_View = view;
        float length = MathF.Min(MathF.Max(Along(visibleShare), SHORTEST_THUMB / MathF.Max(Along(Track.Size), 1)), 1);
        float start = Maths.Clamp01(Along(view.Position)) * (1 - length);
        if (!Thumb.Exists() || (start, length) == (m_ThumbStart, m_ThumbLength))
            return;
        m_ThumbStart = start;
        m_ThumbLength = length;
        Thumb.Object.Active = length < 1;
        Groove?.Active = length < 1;
        Thumb.AnchorMin = Move(Thumb.AnchorMin, start);
        Thumb.AnchorMax = Move(Thumb.AnchorMax, start + length);
    }

    private float Along(Vector2 vector) => Horizontal ? vector.X : vector.Y;

    private Vector2 Move(Vector2 vector, float place) => Horizontal ? vector with { X = place } : vector with { Y = place };

    private float PlaceOf(PointerEvent pointer) => Along(pointer.Position - Track.ScreenRect.Position) / MathF.Max(Along(Track.ScreenRect.Size), 1);
}
