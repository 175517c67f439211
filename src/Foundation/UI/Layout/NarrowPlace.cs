namespace Ironvale.Game.UI;

/// <summary>Moves its object to another place while the window is narrower than 16:9.</summary>
public sealed class NarrowPlace : Behaviour
{
    /// <summary>Some screens of almost 16:9 have a slightly narrower canvas than 1280.</summary>
    private const float NARROW = 1270;

    private bool m_IsNarrow;

    /// <summary>An empty object with the other place. It keeps the usual one in the meantime.</summary>
    [Authored] private RectTransform m_Place = null!;

    /// <summary>Its scale there.</summary>
    [Authored] private float m_Scale = 1;

    private RectTransform Rect => (RectTransform)Transform;

    public static bool IsNeeded(RectTransform rect) => rect.Canvas is { } canvas && canvas.Rect.Size.X < NARROW;

    protected override void WhenEnabled() => Apply();

    protected override void AfterFrame() => Apply();

    private void Apply()
    {
        if (IsNeeded(Rect) == m_IsNarrow)
            return;
        m_IsNarrow = !m_IsNarrow;
        (Rect.AnchorMin, m_Place.AnchorMin) = (m_Place.AnchorMin, Rect.AnchorMin);
        (Rect.AnchorMax, m_Place.AnchorMax) = (m_Place.AnchorMax, Rect.AnchorMax);
        (Rect.Pivot, m_Place.Pivot) = (m_Place.Pivot, Rect.Pivot);
        (Rect.AnchoredPosition, m_Place.AnchoredPosition) = (m_Place.AnchoredPosition, Rect.AnchoredPosition);
        (Rect.SizeDelta, m_Place.SizeDelta) = (m_Place.SizeDelta, Rect.SizeDelta);
        Rect.LocalScale = new Vector3(m_IsNarrow ? m_Scale : 1);
    }
}
