namespace Ironvale.Game.UI;

/// <summary>The sign above the health bar of the squad that calls for help.</summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>The usual place, above the bar.</summary>
    private Vector2 m_Above;

    /// <summary>
    /// A panel would cover it above the bar, or it somebody's face. It stays beside it as long as the squad calls, rather than jump to and fro.
    /// </summary>
    private bool m_IsAside;

    /// <summary>How much room it takes to the right of the bar, in canvas units.</summary>
    public float WidthAside => Object.Active && m_IsAside ? Rect.Size.X : 0;

    private RectTransform Rect => (RectTransform)Transform;

    private RectTransform Bar => (RectTransform)Transform.Parent!;

    public void SetUp() => m_Above = Rect.AnchoredPosition;

    public void Show(bool isCalling)
    {
        m_IsAside &= isCalling;
        Object.Active = isCalling;
    }

    /// <summary>Call it once a frame, after the bar has been placed.</summary>
    /// <returns>Where it is, in pixels.</returns>
    public Rect Place()
    {
        Rect bar = Bar.ScreenRect;
        Vector2 sign = Rect.Size;
        float size = sign.Y * bar.Height / Bar.Size.Y;
        Rect above = new(bar.Center.X - (size / 2), bar.Top, size, size), beside = new(bar.Right, bar.Center.Y - (size / 2), size, size);
        m_IsAside |= BarCover.GetOverlap(above) > 0 || (BarObstacles.IsOnFace(above) && !BarObstacles.IsOnFace(beside));
        Rect.AnchoredPosition = m_IsAside ? new Vector2((Bar.Size.X + sign.X) / 2, -(Bar.Size.Y + sign.Y) / 2) : m_Above;
        Rect.LocalScale = EndangeredSquad.SignScale;
        return Rect.ScreenRect;
    }
}
