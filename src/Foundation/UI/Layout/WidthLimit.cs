namespace Ironvale.Game.UI;

/// <summary>Keeps the stretched content of a page readable in very wide windows.</summary>
public sealed class WidthLimit : Behaviour
{
    private float m_Margins;

    [Authored] public float Most { get; private set; } = 1420;

    private RectTransform Rect => (RectTransform)Transform;

    protected override void WhenCreated() => m_Margins = -Rect.SizeDelta.X;

    protected override void WhenEnabled() => Apply();

    protected override void AfterFrame() => Apply();

    private void Apply() =>
        Rect.SizeDelta = Rect.SizeDelta with { X = -MathF.Max(m_Margins, ((RectTransform)Rect.Parent!).Size.X - Most) };
}
