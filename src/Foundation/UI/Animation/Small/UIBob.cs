namespace Ironvale.Game.UI;

/// <summary>Bounces a UI element away from its place and back, in real time.</summary>
public sealed class UIBob : Behaviour
{
    private Vector2 m_Origin;

    [Authored] public Vector2 Offset { get; private set; }

    /// <summary>Seconds per bounce.</summary>
    [Authored] public float Period { get; private set; } = 0.7f;

    private RectTransform Rect => (RectTransform)Transform;

    protected override void WhenCreated() => m_Origin = Rect.AnchoredPosition;

    protected override void EachFrame() => Rect.AnchoredPosition = m_Origin + Offset * (float)Math.Abs(Math.Sin(Time.RealNow * Math.PI / Period));
}
