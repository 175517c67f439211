namespace Ironvale.Game;

/// <summary>
/// Distinguishes taps from gestures, using touch input if there is any and the mouse otherwise. Listeners are notified of taps and of the
/// start of a gesture; the camera polls the gestures themselves.
/// </summary>
public partial class GestureProcessor
{
    private const float LONGEST_STEP = 0.08f;

    /// <summary>The share of its way that smoothing holds a contact back in 1/30 s.</summary>
    private const float HELD_BACK = .3f;

    private static readonly List<TapInputEventHandler> s_OnTap = [];
    private static readonly List<GestureInputEventHandler> s_OnGesture = [];

    /// <summary>Where the contacts are, smoothed and not.</summary>
    private readonly Vector2[] m_Touches = new Vector2[2], m_Pointed = new Vector2[2];
    private Gesture m_Gesture;

    /// <summary>The gesture that the present one has replaced during the same contact.</summary>
    private Gesture m_LastGesture;
    private Phase m_Phase;
    private Vector2 m_InitialPos;

    /// <summary>Negative while there is no contact. The frame in which one begins may take no time: it makes up for one that counted too long.</summary>
    private float m_GestureTime = -1;
    private bool m_CouldBeTap = true;

    static GestureProcessor() => Host.OnReset(static () =>
    {
        s_OnTap.Clear();
        s_OnGesture.Clear();
    });

    /// <param name="position">The pixel where the contact began.</param>
    public delegate void TapInputEventHandler(Vector2 position);

    /// <inheritdoc cref="TapInputEventHandler"/>
    public delegate void GestureInputEventHandler(Vector2 position);

    public enum Gesture
    {
        None,
        Move,
        Rotate,
        Zoom,
    }

    private enum Phase
    {
        None,
        Start,
    }

    /// <summary>Maximum movement of a tap, in millimetres.</summary>
    public float GestureMMPF { get; set; } = 2;

    /// <summary>Maximum duration of a tap, in seconds.</summary>
    public float TapFrames { get; set; } = 0.25f;

    /// <summary>Clamped, so that one slow frame doesn't turn a tap into a long press.</summary>
    private static float ContactStep => MathF.Min(Time.RealStep, LONGEST_STEP);

    /// <summary>True until a contact is released or has become a gesture.</summary>
    public bool AwaitsTap => HasContact && m_CouldBeTap;

    private bool HasContact => m_GestureTime >= 0;

    public static void AddTapEventHandler(TapInputEventHandler handler) => s_OnTap.Add(handler);

    public static void RemoveTapEventHandler(TapInputEventHandler handler) => s_OnTap.Remove(handler);

    /// <summary>The handler is called once, with the start position, when a contact is held or dragged instead of tapped.</summary>
    public static void AddGestureEventHandler(GestureInputEventHandler handler) => s_OnGesture.Add(handler);

    public static void RemoveGestureEventHandler(GestureInputEventHandler handler) => s_OnGesture.Remove(handler);

    public Gesture GetGesture() => m_Gesture;

    /// <summary>The gesture that began in this frame, if any.</summary>
    public Gesture GestureStarted() => m_Phase == Phase.Start ? m_Gesture : Gesture.None;

    /// <summary>The smoothed position of a contact. With a mouse, the second contact is the centre of the screen.</summary>
    public Vector2 GetTouch(int index) => m_Touches[index];

    /// <summary>Call once per frame.</summary>
    public void Update()
    {
        m_Phase = Phase.None;
        if (Pointer.Touches.Count > 0)
            UpdateTouchGesture(Pointer.Touches);
        else
            UpdateMouseGesture();
    }

    protected virtual void OnTap()
    {
        foreach (TapInputEventHandler handler in s_OnTap.ToArray())
            handler(m_InitialPos);
    }

    protected virtual void OnGestureStart()
    {
        foreach (GestureInputEventHandler handler in s_OnGesture.ToArray())
            handler(m_InitialPos);
    }

    private void Begin(Vector2 position)
    {
        if (Pointer.OverUI || UI.InterceptInputBehaviour.IgnoreInput(position))
            return;
        m_GestureTime = ContactStep;
        m_Touches[0] = m_InitialPos = position;
        m_CouldBeTap = true;
    }

    private void End()
    {
        m_GestureTime = -1;
        m_Gesture = Gesture.None;
    }

    private void EndAsTap()
    {
        End();
        OnTap();
    }

    /// <summary>A contact becomes a gesture once it is held, moves or is joined by a second one.</summary>
    private void TestTap(Vector2 position, bool hasCompany)
    {
        float millimeters = Vector2.Distance(position, m_InitialPos) / Util.GetDPMM();
        if (!hasCompany && m_GestureTime <= TapFrames && millimeters <= GestureMMPF)
            return;
        m_CouldBeTap = false;
        OnGestureStart();
    }

    private void Choose(Gesture gesture)
    {
        if (m_Gesture == gesture)
            return;
        m_LastGesture = m_Gesture;
        m_Gesture = gesture;
        m_Phase = Phase.Start;
    }

    /// <summary>Smoothed as if the contact moved evenly between two frames, so that it is as far behind at every frame rate.</summary>
    private void Follow(int slot, Vector2 position)
    {
        Vector2 moved = position - m_Pointed[slot], behind = m_Pointed[slot] - m_Touches[slot];
        m_Pointed[slot] = position;
        if (m_Phase == Phase.Start)
            m_Touches[slot] = (m_Gesture, m_LastGesture) == (Gesture.Move, Gesture.None) ? FindStart(m_Touches[slot], position) : position;
        else if (Time.Frames > 0)
            m_Touches[slot] = position - behind * Time.Decay(HELD_BACK) - moved * (HELD_BACK * Time.Coast(HELD_BACK) / Time.Frames);
    }

    /// <summary>
    /// A drag begins where it ceased to be a tap, not where the next frame finds it, or slow frames would swallow some of its way. After a pinch, the
    /// finger that is left may be the other one, and begins where it is.
    /// </summary>
    private Vector2 FindStart(Vector2 from, Vector2 position) =>
        from + (position - from) * MathF.Min(GestureMMPF * Util.GetDPMM() / Vector2.Distance(from, position), 1);
}
