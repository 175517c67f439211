namespace Ironvale.Engine;

/// <summary>Shows a fraction as the length of its fill.</summary>
public sealed class ProgressBar : Behaviour
{
    private const float SECONDS = .9f;

    private float m_Value;
    private float m_Shown = -1;
    private float m_TroughWidth;

    [Authored]
    public float Value
    {
        get => m_Value;
        set => m_Value = Maths.Clamp01(value);
    }

    /// <summary>Extends from the left end in proportion to the value.</summary>
    [Authored]
    public RectTransform? Fill { get; set; }

    /// <summary>Animates to a new value instead of jumping.</summary>
    [Authored]
    public bool Glides { get; set; } = true;

    protected internal override void WhenEnabled() => m_Shown = -1;

    protected internal override void AfterFrame()
    {
        // A layout may resize the trough after the fill was set.
        float width = (Fill?.Parent as RectTransform)?.Size.X ?? 0;
        if (m_Shown == m_Value && m_TroughWidth == width)
            return;
        m_TroughWidth = width;
        m_Shown = Glides && m_Shown >= 0 ? Maths.MoveTowards(m_Shown, m_Value, Time.RealStep / SECONDS) : m_Value;
        BarFill.Set(Fill, m_Shown);
    }
}
