namespace Ironvale.Game;

/// <summary>Shows a drag with a hand that travels from a card or a building to a marked spot, again and again.</summary>
public sealed class TutorialDrag : TutorialCanvas
{
    private const float TRAVEL_SECONDS = 2;

    private static TutorialDrag? s_Singleton;

    [Authored] private RectTransform m_TouchIcon = null!;

    /// <summary>A UI element or a world object; its screen position is taken anew every frame, since the window may be resized.</summary>
    private Transform? m_Target1;
    private Vector3 m_P2;
    private float m_Timer = -1;
    private SceneObject? m_TargetMarker;
    private float m_Radius;

    /// <summary>The start and the end of the drag in pixels; null while no drag is shown.</summary>
    public (Vector2 From, Vector2 To)? Path
    {
        get
        {
            if (!m_Target1.Exists())
                return null;
            Vector2 from = m_Target1 is RectTransform element ? CanvasToScreen(element) : WorldToScreen(m_Target1.Position);
            return (from, WorldToScreen(m_P2));
        }
    }

    /// <summary>The marked spot in pixels; null while no drag is shown.</summary>
    public Rect? Goal
    {
        get
        {
            if (Path is not var (_, center))
                return null;
            float radius = Vector2.Distance(center, WorldToScreen(m_P2 + (BraskUtil.GetMainCamera()!.Transform.Right * m_Radius)));
            return new Rect(center.X - radius, center.Y - radius, 2 * radius, 2 * radius);
        }
    }

    public static TutorialDrag? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static Vector2 CanvasToScreen(RectTransform element) => element.ScreenRect.Center;

    public static Vector2 WorldToScreen(Vector3 point) => (BraskUtil.GetMainCamera()?.ToScreen(point) ?? point).AsVector2();

    public void CanvasElementToWorld(RectTransform start, Vector3 end, Template? marker, float markerScale) =>
        WorldToWorld(start, end, marker, markerScale);

    public void WorldToWorld(Transform start, Vector3 end, Template? marker, float markerScale)
    {
        Stop();
        m_Target1 = start;
        m_P2 = end;
        m_Radius = marker == null ? 0 : markerScale;
        m_Timer = TRAVEL_SECONDS;
        Object.Active = true;
        m_TargetMarker = marker == null ? null : World.Copy(marker, end, Quaternion.Identity);
        m_TargetMarker?.Transform.LocalScale = new Vector3(markerScale);
        AfterFrame();
    }

    public void Stop()
    {
        Object.Active = false;
        World.Destroy(m_TargetMarker);
        m_Target1 = null;
        m_TargetMarker = null;
        m_Timer = -1;
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
        Stop();
    }

    protected override void AfterFrame()
    {
        if (Path is not var (from, to))
            return;
        m_TouchIcon.Object.Active = !Pointer.Held;
        m_Timer = Pointer.Held || m_Timer <= 0 ? TRAVEL_SECONDS : m_Timer - Time.Step;
        m_TouchIcon.AnchoredPosition = ScreenToCanvas(Vector2.Lerp(to, from, Curve.EaseInOut.Evaluate(Maths.Clamp01(m_Timer / TRAVEL_SECONDS))));
    }
}
