namespace Ironvale.Game.UI;

/// <summary>Bounces a UI element away from its place and back, in real time.</summary>
public sealed class UIBob : Behaviour
{
    /// <summary>What the last frame has added to its position, which others may set.</summary>
    private Vector2 m_Shift;

    [Authored] public Vector2 Offset { get; private set; }

    /// <summary>Seconds per bounce.</summary>
    [Authored] public float Period { get; private set; } = 0.7f;

    private RectTransform Rect => (RectTransform)Transform;

    protected override void WhenDisabled()
    {
        Rect.AnchoredPosition -= m_Shift;
        m_Shift = Vector2.Zero;
    }

    protected override void EachFrame()
    {
        Vector2 shift = Offset * (float)Math.Abs(Math.Sin(Time.RealNow * Math.PI / Period));
        Rect.AnchoredPosition += shift - m_Shift;
        m_Shift = shift;
    }
}
