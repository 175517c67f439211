/*
 * Turns presses, drags and the left and right arrow keys into a bounded number, and moves the fill
 * and handle to show it. All input ends in the Value setter, which rounds, clamps and raises
 * Changed only when the result differs. AfterFrame reads the value back through Share, so setters
 * never touch the visuals.
 */
namespace Ironvale.Engine;

/// <summary>Selects a number by dragging a handle horizontally.</summary>
public sealed class Slider : Control, IPointerDrag, IPointerDragStart
{
    private const float KEY_STEP = .05f;

    private float m_Value;
    private float m_Min;
    private float m_Max = 1;

    [Authored]
    public float Min
    {
        get => m_Min;
        set
        {
            m_Min = value;
            // Reassigning the old value clamps it to the new bound: with Max 10, raising Min to 5
            // turns 2 into 5 and raises Changed.
            Value = m_Value;
        }
    }

    [Authored]
    public float Max
    {
        get => m_Max;
        set
        {
            m_Max = value;
            Value = m_Value;
        }
    }

    [Authored]
    public bool WholeNumbers { get; set; }

    /// <summary>Clamped between <see cref="Min"/> and <see cref="Max"/>; NaN becomes 0.</summary>
    [Authored]
    public float Value
    {
        get => m_Value;
        set
        {
            if (float.IsNaN(value))
                value = 0;
            if (WholeNumbers)
                value = MathF.Round(value);
            // Clamping comes after rounding, so a fractional bound wins: 2.7 rounds to 3, and a
            // Max of 2.5 makes it 2.5.
            value = MathF.Max(m_Min, MathF.Min(value, m_Max));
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

    /// <summary>Also raised when code sets the value.</summary>
    [Authored]
    public UiEvent<float> Changed { get; private set; } = new();

    /// <summary>
    /// An empty or reversed range gives 0 instead of a division by zero.
    /// </summary>
    private float Share => m_Max > m_Min ? (m_Value - m_Min) / (m_Max - m_Min) : 0;

    /// <summary>A slider has no click action; keys move it.</summary>
    public override void Press()
    {
    }

    public override void PointerDown(PointerEvent pointer)
    {
        base.PointerDown(pointer);
        Follow(pointer);
    }

    /// <summary>Keeps an enclosing scroll view from taking the drag.</summary>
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

    protected internal override bool HandleKeys()
    {
        int way = Keys.Pressed(Key.Right) ? 1
            : Keys.Pressed(Key.Left) ? -1
            : 0;
        if (way != 0 && IsUsable)
            Value += way * (WholeNumbers ? 1 : (m_Max - m_Min) * KEY_STEP);
        // True even if the slider is unusable or already at its end, so Focus doesn't also move
        // away on that arrow.
        return way != 0;
    }

    private void Follow(PointerEvent pointer)
    {
        if (!IsUsable || Rect.ToLocal(pointer.Position) is not { } point)
            return;
        // Clamping lets a drag run past either edge. A quarter of the way from 10 to 20 gives
        // 12.5.
        Value = m_Min + (m_Max - m_Min) * Maths.Clamp01((point.X - Rect.Rect.X) / Rect.Rect.Width);
    }
}
