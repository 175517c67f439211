/*
 * Reads gestures each frame, turns a drag into a ground offset or a pinch into a change of zoom,
 * then applies both and lets them fade, so that the view glides on after the fingers lift. Fields
 * carry the last contact places to the next frame, and a gesture's first frame records them
 * without measuring a movement. The nested recogniser tells two-finger gestures apart and hands
 * taps to DoTap, which raises onTap.
 */
namespace Ironvale.Game;

/// <summary>Pans its object and zooms the orthographic main camera by gestures, inside a rectangle around the origin.</summary>
public sealed class TopDownOrthoManager : Behaviour
{
    private const float DAMPING_SCALE = .85f;

    /// <summary>Metres a second.</summary>
    private const float MAX_SPEED = 100;

    /// <summary>
    /// The instance created last; Get returns null in its place once it no longer exists.
    /// </summary>
    private static TopDownOrthoManager? s_Singleton;

    public float m_MaxX = 50;
    public float m_MaxZ = 50;
    public float m_MinZoom = 10;
    public float m_MaxZoom = 200;
    public float m_GestureMMPF = 2;
    public float m_TapFrames = .25f;

    private Recogniser m_Gestures = null!;
    private Vector3 m_LastGround;
    private Vector3 m_DeltaGround;
    private Vector2 m_Pinch1;
    private Vector2 m_Pinch2;
    private float m_ZoomDelta;

    /// <summary>Raised with the position where the contact ended.</summary>
    public event GestureProcessor.TapInputEventHandler? onTap;

    public static TopDownOrthoManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void DoTap(Vector2 position) => onTap?.Invoke(position);

    protected override void WhenCreated()
    {
        s_Singleton = this;
        m_Gestures = new Recogniser(this);
    }

    protected override void EachFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        m_Gestures.GestureMMPF = m_GestureMMPF;
        m_Gestures.TapFrames = m_TapFrames;
        m_Gestures.Update();
        bool hasStarted = m_Gestures.GestureStarted() != GestureProcessor.Gesture.None;
        if (m_Gestures.GetGesture() == GestureProcessor.Gesture.Move)
            FollowDrag(hasStarted);
        else if (m_Gestures.GetGesture() == GestureProcessor.Gesture.Zoom)
            FollowPinch(hasStarted);

        MoveWithinBounds();
        // Spreading the fingers makes m_ZoomDelta positive and shrinks the view: 3 metres more
        // between them turn a HalfHeight of 60 into 57.
        camera.HalfHeight = Math.Clamp(camera.HalfHeight - m_ZoomDelta, m_MinZoom, m_MaxZoom);
        m_DeltaGround *= Time.Decay(DAMPING_SCALE);
        m_ZoomDelta *= Time.Decay(DAMPING_SCALE);
    }

    private static float MeasureGround(Vector2 a, Vector2 b) => Vector3.Distance(Util.ScreenToGround(a), Util.ScreenToGround(b));

    /// <summary>
    /// Keeps the edge of the view, not just its middle, within the limit along one axis. With a
    /// limit of 50 and half a view of 30, the position may go from -20 to 20; with half a view of
    /// 60 the room is 0, which centres it.
    /// </summary>
    private static Vector3 Confine(Vector3 position, Vector3 axis, Vector3 halfView, float limit)
    {
        float room = MathF.Max(limit - Vector3.Dot(halfView, axis), 0);
        return axis * Math.Clamp(Vector3.Dot(position, axis), -room, room);
    }

    private void FollowDrag(bool hasStarted)
    {
        // Measured from the object, so that its own pan doesn't count as movement of the finger.
        Vector3 ground = Util.ScreenToGround(m_Gestures.GetTouch(0)) - Transform.Position;
        if (!hasStarted)
            m_DeltaGround = Maths.MoveTowards(Vector3.Zero, ground - m_LastGround, MAX_SPEED * Time.Step);
        m_LastGround = ground;
    }

    private void FollowPinch(bool hasStarted)
    {
        Vector2 first = m_Gestures.GetTouch(0);
        Vector2 second = m_Gestures.GetTouch(1);
        // Both pairs are measured with the present camera, so that only the fingers change the
        // result, not the zoom or pan since the last frame.
        m_ZoomDelta = hasStarted ? 0 : MeasureGround(first, second) - MeasureGround(m_Pinch1, m_Pinch2);
        m_Pinch1 = first;
        m_Pinch2 = second;
    }

    private void MoveWithinBounds()
    {
        Vector3 halfView = Util.ViewportToGround(Vector2.One) - Util.ViewportToGround(new Vector2(.5f));
        Vector3 position = Transform.Position - m_DeltaGround;
        Transform.Position = Confine(position, Transform.Right, halfView, m_MaxX) + Confine(position, Transform.Forward, halfView, m_MaxZ);
    }

    /// <summary>Keeps its taps to itself, and doesn't take two fingers that slide side by side for a pinch.</summary>
    private sealed class Recogniser(TopDownOrthoManager owner) : GestureProcessor
    {
        private const float MM_BETWEEN_FINGERS = 30;

        /// <summary>In radians, which allows about 139 degrees.</summary>
        private const float ANGLE_BETWEEN_FINGERS = 15;

        protected override void OnTap() => owner.DoTap(Pointer.Touches.Count > 0 ? Pointer.Touches[0].Position : Pointer.Position);

        protected override void OnGestureStart()
        {
        }

        protected override Gesture ChooseForTwo(Touch first, Touch second)
        {
            bool areClose = Vector2.Distance(first.Position, second.Position) < Util.GetDPMM() * MM_BETWEEN_FINGERS;
            float alignment = Vector2.Dot(Direction(0, first), Direction(1, second));
            // Close fingers that move in opposite directions have an alignment of -1 and pinch. If
            // one rests, it is 0, above the cosine of about -.76, and the gesture becomes Rotate,
            // which EachFrame ignores.
            return areClose && alignment > MathF.Cos(ANGLE_BETWEEN_FINGERS) ? Gesture.Rotate : Gesture.Zoom;
        }

        /// <summary>The smoothed position lags behind a moving finger.</summary>
        private Vector2 Direction(int slot, Touch touch) =>
            touch.Position == GetTouch(slot) ? Vector2.Zero : Vector2.Normalize(touch.Position - GetTouch(slot));
    }
}
