namespace Ironvale.Game.UI;

/// <summary>
/// The sign of a squad in danger: large above its health bar while the squad calls for help, and then small on the empty end of the bar for as
/// long as little of the squad is left.
/// </summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>The size of the small sign, as a fraction of the large one, and how long it takes to become so small.</summary>
    private const float SMALL_SIZE = .66f, SECONDS_TO_SHRINK = .3f;

    /// <summary>In canvas units, from the bar's end to the middle of the small sign.</summary>
    private const float INSET = 9;

    /// <summary>The usual place of the large sign, above the bar.</summary>
    private Vector2 m_Above;

    /// <summary>
    /// A panel would cover it above the bar, or it somebody's face. It stays beside it as long as the squad calls, rather than jump to and fro.
    /// </summary>
    private bool m_IsAside;

    private SquadDanger m_Danger;

    /// <summary>1 for the large sign, and 0 for the small one.</summary>
    private float m_Loudness;

    /// <summary>How much room it takes to the right of the bar, in canvas units.</summary>
    public float WidthAside => m_Danger == SquadDanger.Calling && m_IsAside ? Rect.Size.X : 0;

    private RectTransform Rect => (RectTransform)Transform;

    private RectTransform Bar => (RectTransform)Transform.Parent!;

    public void SetUp() => m_Above = Rect.AnchoredPosition;

    public void Show(SquadDanger danger)
    {
        if (danger == m_Danger)
            return;
        m_IsAside = false;
        if (m_Danger == SquadDanger.None || danger == SquadDanger.Calling)
            m_Loudness = danger == SquadDanger.Calling ? 1 : 0;
        m_Danger = danger;
        Object.Active = danger != SquadDanger.None;
    }

    /// <summary>Call it once a frame, after the bar has been placed.</summary>
    /// <returns>Where it is, in pixels.</returns>
    public Rect Place()
    {
        m_Loudness = Maths.MoveTowards(m_Loudness, m_Danger == SquadDanger.Calling ? 1 : 0, Time.RealStep / SECONDS_TO_SHRINK);
        Vector2 bar = Bar.Size, sign = Rect.Size;
        var small = new Vector2(bar.X / 2 - INSET, -(bar.Y + sign.Y * SMALL_SIZE) / 2);
        Rect.LocalScale = Vector3.Lerp(Vector3.One * SMALL_SIZE, EndangeredSquad.SignScale, m_Loudness);
        Rect.AnchoredPosition = Vector2.Lerp(small, m_Danger == SquadDanger.Calling ? FindLoudPlace() : m_Above, m_Loudness);
        return Rect.ScreenRect;
    }

    private Vector2 FindLoudPlace()
    {
        Rect bar = Bar.ScreenRect;
        Vector2 sign = Rect.Size;
        float size = sign.Y * bar.Height / Bar.Size.Y;
        Rect above = new(bar.Center.X - (size / 2), bar.Top, size, size), beside = new(bar.Right, bar.Center.Y - (size / 2), size, size);
        m_IsAside |= BarCover.GetOverlap(above) > 0 || (BarObstacles.IsOnFace(above) && !BarObstacles.IsOnFace(beside));
        return m_IsAside ? new Vector2((Bar.Size.X + sign.X) / 2, -(Bar.Size.Y + sign.Y) / 2) : m_Above;
    }
}
