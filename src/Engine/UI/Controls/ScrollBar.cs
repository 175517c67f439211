namespace Ironvale.Engine;

/// <summary>The track of a vertical <see cref="ScrollView"/>. Its thumb can be dragged; a press beside the thumb moves it there.</summary>
public sealed class ScrollBar : Behaviour, IUiComponent, IPointerDown, IPointerDragStart, IPointerDrag
{
    /// <summary>Keeps the thumb large enough to grab with long content.</summary>
    private const float SHORTEST_THUMB = 28;

    private ScrollView? m_View;

    // These three are fractions of the track's height.
    private float m_ThumbBottom = float.NaN;
    private float m_ThumbLength;
    private float m_GripAboveBottom;

    [Authored]
    public RectTransform? Thumb { get; set; }

    private RectTransform Track => (RectTransform)Transform;

    public void PointerDown(PointerEvent pointer)
    {
        float grip = HeightOf(pointer) - m_ThumbBottom;
        m_GripAboveBottom = grip >= 0 && grip <= m_ThumbLength ? grip : m_ThumbLength / 2;
        PointerDrag(pointer);
    }

    /// <summary>Keeps an enclosing scroll view from taking the drag.</summary>
    public void PointerDragStart(PointerEvent pointer)
    {
    }

    public void PointerDrag(PointerEvent pointer)
    {
        if (m_View.Exists() && m_ThumbLength < 1)
            m_View.Position = m_View.Position with { Y = Maths.Clamp01((HeightOf(pointer) - m_GripAboveBottom) / (1 - m_ThumbLength)) };
    }

    /// <param name="visibleShare">The viewport's height divided by the content's.</param>
    internal void Follow(ScrollView view, float visibleShare)
    {
        m_View = view;
        float length = MathF.Min(MathF.Max(visibleShare, SHORTEST_THUMB / MathF.Max(Track.Size.Y, 1)), 1);
        float bottom = Maths.Clamp01(view.Position.Y) * (1 - length);
        if (!Thumb.Exists() || (bottom, length) == (m_ThumbBottom, m_ThumbLength))
            return;
        m_ThumbBottom = bottom;
        m_ThumbLength = length;
        Thumb.Object.Active = length < 1;
        Thumb.AnchorMin = Thumb.AnchorMin with { Y = bottom };
        Thumb.AnchorMax = Thumb.AnchorMax with { Y = bottom + length };
    }

    private float HeightOf(PointerEvent pointer) => (pointer.Position.Y - Track.ScreenRect.Y) / MathF.Max(Track.ScreenRect.Height, 1);
}
