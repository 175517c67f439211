namespace Ironvale.Engine;

/// <summary>Chooses a number by dragging a handle from left to right.</summary>
public sealed class Slider : Control, IPointerDrag, IPointerDragStart
{
    private const float KEY_STEP = .05f;

    private float m_Value;
    private float m_Least;
    private float m_Most = 1;

    [Authored]
    public float Least
    {
        get => m_Least;
        set
        {
            m_Least = value;
            Value = m_Value;
        }
    }

    [Authored]
    public float Most
    {
        get => m_Most;
        set
        {
            m_Most = value;
            Value = m_Value;
        }
    }

    /// <summary>Only whole numbers.</summary>
    [Authored]
    public bool Whole { get; set; }

    /// <summary>Between <see cref="Least"/> and <see cref="Most"/>; what is no number becomes 0.</summary>
    [Authored]
    public float Value
    {
        get => m_Value;
        set
        {
            value = float.IsNaN(value) ? 0 : Whole ? MathF.Round(value) : value;
            value = MathF.Max(m_Least, MathF.Min(value, m_Most));
            if (m_Value == value)
                return;
            m_Value = value;
            Changed.Raise(value);
        }
    }

    [Authored]
    public RectTransform? Fill { get; set; }

    [Authored]
    public RectTransform? Handle { get; set; }

    /// <summary>Raised also when code sets the value.</summary>
    [Authored]
    public UiEvent<float> Changed { get; private set; } = new();

    private float Share => m_Most > m_Least ? (m_Value - m_Least) / (m_Most - m_Least) : 0;

    /// <summary>There is nothing to press; keys move it.</summary>
    public override void Press()
    {
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Follow(pointer);
    }

    /// <summary>Keeps a scroll view around it from taking the drag.</summary>
    public void PointerDragStart(PointerEvent pointer)
    {
    }

    public void PointerDrag(PointerEvent pointer) => Follow(pointer);

    protected internal override void AfterFrame()
    {
        BarFill.Set(Fill, Share);
        if (!Handle.Exists())
            return;
        Handle.AnchorMin = Handle.AnchorMin with { X = Share };
        Handle.AnchorMax = Handle.AnchorMax with { X = Share };
    }

    protected internal override bool TakesKeys()
    {
        int way = Keys.Pressed(Key.Right) ? 1 : Keys.Pressed(Key.Left) ? -1 : 0;
        if (way != 0 && IsUsable)
            Value += way * (Whole ? 1 : (m_Most - m_Least) * KEY_STEP);
        return way != 0;
    }

    private void Follow(PointerEvent pointer)
    {
        if (!IsUsable || Rect.ToLocal(pointer.Position) is not { } point)
            return;
        Value = m_Least + (m_Most - m_Least) * Maths.Clamp01((point.X - Rect.Rect.X) / Rect.Rect.Width);
    }
}
