namespace Ironvale.Game.UI;

/// <summary>
/// A panel that opens next to the point it explains and stays inside the window. It closes by itself, on the next click or turn of the
/// wheel, or with Escape.
/// </summary>
public abstract class BaseTooltip : LoadingClientBehaviour, ITooltip
{
    public const float TOOLTIP_DURATION = 5;

    private const float MARGIN = 30;

    private string m_CachedId = "";
    private float m_Timer;
    private long m_OpenedInFrame;
    private bool m_Started;
    private bool m_PrefersBelow;
    private Vector2 m_UsualPivot;

    /// <summary>The tooltip receives the back key before what lies behind it.</summary>
    public override int Order => -1;

    /// <summary>If false, it stays open as long as the player does nothing.</summary>
    [Authored] public bool UseTimer { get; private set; } = true;

    /// <summary>The arrow that points at the subject and slides along the edge; optional.</summary>
    [Authored] public RectTransform? PointMark { get; private set; }

    /// <summary>What it explains, in pixels.</summary>
    protected Vector2 Point { get; private set; }

    protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>The click that opens it doesn't close it again. The wheel moves what it points at.</summary>
    private bool IsDismissed => m_OpenedInFrame != Time.FrameCount && (Pointer.Up || Pointer.Wheel != 0 || Keys.ConsumeBack());

    public virtual bool IsOpen() => Object.ActiveInTree;

    public virtual void OpenTooltip(TooltipData? data)
    {
        if (!m_Started)
            PostLoadStart();
        if (data == null)
            return;
        if (data.id == m_CachedId)
        {
            m_Timer = TOOLTIP_DURATION + .1f;
            return;
        }

        m_CachedId = data.id;
        m_PrefersBelow = data.prefersBelow;
        Point = data.position is { } place ? new Vector2(place.X, place.Y) : Focus.Point;
        m_Timer = 0;
        m_OpenedInFrame = Time.FrameCount;
        PlaceAtPoint();
        UIZoopAnimation.StartZoop(Object, true);
    }

    public virtual void CloseTooltip()
    {
        m_CachedId = "";
        Object.Active = false;
    }

    /// <summary>Runs at the first opening, not after loading.</summary>
    protected override void PostLoadStart()
    {
        TooltipScreen.RegisterTooltip(this);
        m_UsualPivot = Rect.Pivot;
        m_Started = true;
    }

    protected override void WhenDestroyed() => TooltipScreen.UnregisterTooltip(this);

    protected override void EachFrame()
    {
        m_Timer += Time.Step;
        if ((UseTimer && m_Timer > TOOLTIP_DURATION) || IsDismissed)
            CloseTooltip();
    }

    /// <summary>Call again when its size changes. Opens below the point if there is no space above, or on request.</summary>
    protected virtual void PlaceAtPoint()
    {
        if (Transform.Parent is not RectTransform parent || parent.ToLocal(Point) is not { } local)
            return;
        Vector2 size = Rect.Size, room = parent.Size, point = local - parent.Rect.Position;
        bool hangs = point.Y + size.Y > room.Y - MARGIN || (m_PrefersBelow && point.Y - size.Y > MARGIN);
        Vector2 pivot = hangs ? m_UsualPivot with { Y = 1 - m_UsualPivot.Y } : m_UsualPivot;
        Rect.Pivot = pivot;
        Rect.AnchorMin = Rect.AnchorMax = Vector2.Zero;
        Rect.AnchoredPosition = Panels.KeepInside(point, size, pivot, room);
        Panels.PlaceMark(PointMark, Rect, point.X, hangs);
    }
}
