namespace Ironvale.Game;

/// <summary>
/// The top-down camera rig: moved by gestures or scripts and kept inside the current zone. The object sits on the ground at the centre of
/// the view; its descendants apply the distance and the shake and hold the camera.
/// </summary>
public sealed partial class TopDownCameraManager : LoadingClientBehaviour
{
    /// <summary>Fraction of the velocity that remains after 1/30 s.</summary>
    private const float DAMPING_SCALE = 0.85f;

    /// <summary>Metres per second.</summary>
    private const float MAX_SPEED = 100;

    private const float SCREEN_PAN_SPEED = 3;

    /// <summary>Total fraction of the distance covered by one notch of the wheel.</summary>
    private const float WHEEL_SHARE = 0.1f;

    private static TopDownCameraManager? s_Singleton;

    [Authored] private Transform? m_ZoomTransform;
    [Authored] private Transform? m_ShakeTransform;
    [Authored] private ShakeSettings[] m_ShakeSettings = [];

    private readonly GestureProcessor m_GestureProcessor = new();
    private Camera? m_Camera;

    /// <summary>The cameras of open rooms, newest last: a crate may drop while the page behind it has a room too.</summary>
    private readonly List<Camera> m_OverrideCameras = [];
    private TopDownCameraData? m_CameraPositionData;
    private GestureProcessor.Gesture m_Gesture;
    private bool m_CameraIsReady;
    private bool m_Locked;

    /// <summary>The zone's own, except while the tutorial needs a wider view.</summary>
    private float m_MinZoom;

    /// <summary>The zone's own, unless <see cref="ShowWhole"/> has found a better one.</summary>
    private float m_MaxZoom;

    /// <summary>The ground under the dragging finger, relative to the rig.</summary>
    private Vector3 m_LastGround;

    /// <summary>Metres per 1/30 s, opposite to the rig's movement.</summary>
    private Vector3 m_DeltaGround;

    /// <summary>Metres per 1/30 s, away from the ground.</summary>
    private float m_ZoomDelta;
    private float m_PinchGroundDistance;
    private double m_LastInput = double.NegativeInfinity;

    public override int Order => 100;

    /// <summary>Real time since the player last moved or zoomed the view.</summary>
    public double SecondsSinceInput => Time.RealNow - m_LastInput;

    /// <summary>0 when zoomed in as far as the zone allows, 1 when zoomed out.</summary>
    public float ZoomShare => m_CameraPositionData != null ? Maths.Clamp01((Distance - m_MinZoom) / (m_MaxZoom - m_MinZoom)) : 0;

    /// <summary>How much farther away the camera is than players can zoom out.</summary>
    public float MetresBeyondZoom => m_CameraPositionData != null ? MathF.Max(Distance - m_MaxZoom, 0) : 0;

    public Quaternion ViewRotation => m_ZoomTransform!.Rotation;

    private bool IsShown => m_OverrideCameras.Count == 0;

    public float Distance
    {
        get => m_ZoomTransform!.LocalPosition.Y;
        private set => m_ZoomTransform!.LocalPosition = m_ZoomTransform.LocalPosition with { Y = value };
    }

    public static TopDownCameraManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Returns the active camera: the rig's own, or its override.</summary>
    public static Camera? GetCamera() => Get() is not { } rig ? null : rig.m_OverrideCameras is [.., var camera] ? camera : rig.m_Camera;

    /// <summary>The active camera while it is in use, otherwise the engine's main camera.</summary>
    public static Camera? GetMainCamera() => GetCamera() is { Object.ActiveInTree: true } camera ? camera : Camera.Main;

    public static bool IsActive() => Get()?.IsShown == true;

    public static bool IsLocked() => Get()?.m_Locked == true;

    /// <summary>While locked, the camera ignores player input.</summary>
    public static void SetLocked(bool locked) => Get()?.m_Locked = locked;

    /// <summary>Switches to another camera, or from it back to the one that it replaced.</summary>
    public static void SetActive(bool active, Camera other)
    {
        if (Get() is not { } rig)
            return;
        if (active)
            rig.m_OverrideCameras.Remove(other);
        else if (!rig.m_OverrideCameras.Contains(other))
            rig.m_OverrideCameras.Add(other);
        rig.SetCameraEnabled(rig.IsShown);

        // The light turns with the camera in use.
        LightingManager2.Get()?.Current?.Apply();
        if (rig.IsShown)
            return;
        rig.StopGesture();
        rig.StopAnimation();
    }

    /// <summary>Leaves the diagonal view of bases and battles, for which models are trimmed.</summary>
    /// <param name="pitch">Degrees below the horizon.</param>
    public void LookNorth(float pitch)
    {
        Transform.Rotation = Quaternion.Identity;
        m_ZoomTransform!.Parent!.LocalEuler = new Vector3(pitch - 90, 0, 0);
        m_Camera!.SeesTrimmed = false;
    }

    public bool CameraIsReady() => m_CameraIsReady;

    public Vector3 ScreenToGround(Vector2 screenPos) => Util.ScreenToGround(screenPos, m_Camera);

    public void SetCameraEnabled(bool enabled)
    {
        foreach (Camera camera in m_Camera?.Object.GetAllBelow<Camera>(inactive: true) ?? [])
            camera.Enabled = enabled;
    }

    /// <summary>Call when the zone has grown.</summary>
    public static void UpdateZone()
    {
        if (Get() is not { m_CameraIsReady: true } rig || TopDownCameraDB.Instance.GetCameraValues() is not { } zone)
            return;
        rig.m_CameraPositionData = zone;
        rig.m_MaxZoom = zone.MaxZoom;
        ReleaseZoom();
    }

    public void StopGesture() => m_Gesture = GestureProcessor.Gesture.None;

    /// <summary>
    /// Returns the nearest position that keeps the view inside the zone; the zone's centre if the view is wider than the zone. What a
    /// screen has framed may be centred in any case.
    /// </summary>
    public Vector3 ClampPositionToBounds(Vector3 position) => Clamp(position, zoomsOut: false);

    protected override void WhenCreated()
    {
        if (s_Singleton.Exists())
        {
            World.DestroyNow(Object);
            return;
        }

        s_Singleton = this;
        m_Camera = Object.GetBelow<Camera>(inactive: true);
        SetCameraEnabled(false);
    }

    protected override void PostLoadStart()
    {
        SetCameraEnabled(IsShown);
        m_CameraPositionData = TopDownCameraDB.Instance.GetCameraValues();
        if (m_CameraPositionData is not { } zone)
            return;
        m_MinZoom = zone.MinZoom;
        m_MaxZoom = zone.MaxZoom;
        GoToStart(zone);
        ZoomInFromFar();
        m_CameraIsReady = true;
    }

    protected override void PostLoadUpdate() => m_GestureProcessor.Update();

    protected override void AfterFrame()
    {
        if (!IsShown || m_CameraPositionData == null)
            return;
        Move();
        LightingManager2.Get()?.Current?.ApplyFog();
    }

    private void Move()
    {
        Shake();

        // A tap counts where it began, and at its release that pixel must still show the same place.
        if (m_GestureProcessor.AwaitsTap)
        {
            StopCoasting();
            return;
        }

        bool starts = FollowGesture();
        float wheel = m_Locked || Pointer.Wheel == 0 || IsWheelBlocked() ? 0 : Pointer.Wheel;
        if (wheel != 0)
            StopAnimation();
        if (wheel != 0 || m_Gesture != GestureProcessor.Gesture.None)
            m_LastInput = Time.RealNow;
        if (Animate())
        {
            StopCoasting();
            StopGesture();
            return;
        }

        // Only a gesture covers a long frame whole; divided by less, its way would throw the map.
        float frames = Time.RealStep / Util.SPF30;
        ReadGesture(starts, frames);
        m_ZoomDelta -= wheel * Distance * WHEEL_SHARE * (1 - DAMPING_SCALE);
        if (!Punch())
            Apply(frames);
        Damp();
    }

    private Vector3 Clamp(Vector3 position, bool zoomsOut)
    {
        (Vector2 least, Vector2 most) = GetBounds(Distance, zoomsOut);
        Vector2 place = Vector2.Clamp(ToView(position), least, most);
        return Transform.Right * place.X + Transform.Forward * place.Y;
    }

    /// <summary>Where the middle of the view may be when the camera is this far from it.</summary>
    private ViewArea GetBounds(float distance, bool zoomsOut = false)
    {
        float scale = distance / Distance;
        Vector3 right = Transform.Right, forward = Transform.Forward, center = ScreenToGround(new Vector2(Display.Width, Display.Height) / 2);
        Rect free = FreeView;
        Vector3 far = (ScreenToGround(new Vector2(Display.Width, free.Top)) - center) * scale;
        Vector3 near = (ScreenToGround(free.Position) - center) * scale;
        TopDownCameraData zone = m_CameraPositionData!;
        float side = MathF.Max(zone.MaxX - Vector3.Dot(far, right), 0);
        var least = new Vector2(-side, MathF.Min(zone.MinZ - Vector3.Dot(near, forward), 0));
        var most = new Vector2(side, MathF.Max(zone.MaxZ - Vector3.Dot(far, forward), 0));
        if (m_Centred is { } centred)
        {
            Vector2 offset = ToView(OffsetOf(free.Center)) * scale;
            least = Vector2.Min(least, centred.Low - offset);
            most = Vector2.Max(most, centred.High - offset);
        }

        return m_FarMiddle is { } middle ? Gather(new ViewArea(least, most), middle, distance, zoomsOut) : new ViewArea(least, most);
    }

    /// <summary>Clamps at the final zoom; in a wide window the camera would otherwise jump at the end of the zoom.</summary>
    private void GoToStart(TopDownCameraData zone)
    {
        Transform.LocalPosition = new Vector3(zone.XPosition, m_Camera!.Transform.LocalPosition.Y, zone.ZPosition);
        Distance = m_UsualDistance = zone.DefaultZoom;
        Transform.Position = ClampPositionToBounds(Transform.Position);
        m_Opening = Transform.Position with { Y = Distance };
    }

    /// <summary>A scene opens zoomed out and glides to its view, unless that is as far away.</summary>
    private void ZoomInFromFar()
    {
        m_ZoomAdjust = MathF.Max(m_MaxZoom - Distance, 0);
        Distance += m_ZoomAdjust;
    }

    private static bool IsWheelBlocked() => UI.InterceptInputBehaviour.IgnoreInput(Pointer.Position)
        || (Pointer.FindUI(Pointer.Position) is { } ui && ui.GetAbove<IWorldMark>() == null);

    /// <returns>True in the frame in which a gesture begins.</returns>
    private bool FollowGesture()
    {
        GestureProcessor.Gesture started = m_GestureProcessor.GestureStarted();
        if (m_Locked)
            StopGesture();
        else if (started != GestureProcessor.Gesture.None)
        {
            m_Gesture = started;
            StopAnimation();
            return true;
        }
        else if (m_Gesture != m_GestureProcessor.GetGesture())
            StopGesture();

        return false;
    }

    /// <param name="starts">Whether the gesture begins in this frame.</param>
    /// <param name="frames">The duration of this frame in units of 1/30 s.</param>
    private void ReadGesture(bool starts, float frames)
    {
        if (m_Gesture == GestureProcessor.Gesture.Move)
            ReadDrag(starts, frames);
        else if (m_Gesture == GestureProcessor.Gesture.Zoom)
            ReadPinch(starts, frames);
    }

    /// <summary>Keeps the ground under the finger.</summary>
    private void ReadDrag(bool starts, float frames)
    {
        Vector3 ground = ScreenToGround(m_GestureProcessor.GetTouch(0)) - Transform.Position;
        if (!starts && frames > 0)
        {
            Vector3 moved = (ground - m_LastGround) / frames;
            m_DeltaGround = Maths.MoveTowards(Vector3.Zero, moved, MAX_SPEED * Util.SPF30);
        }

        m_LastGround = ground;
    }

    /// <summary>Keeps the ground that the fingers first spanned between them.</summary>
    private void ReadPinch(bool starts, float frames)
    {
        float spread = Vector2.Distance(m_GestureProcessor.GetTouch(0), m_GestureProcessor.GetTouch(1));
        Vector2 center = new Vector2(Display.Width, Display.Height) / 2, side = center + new Vector2(spread / 2, 0);
        if (starts)
            m_PinchGroundDistance = Vector3.Distance(ScreenToGround(center), ScreenToGround(side));
        float cosine = Vector3.Dot(m_Camera!.ScreenRay(center).Direction, m_Camera.ScreenRay(side).Direction);
        float tangent = MathF.Tan(MathF.Acos(MathF.Min(cosine, 1)));
        if (tangent > Util.EPSILON && frames > 0)
            m_ZoomDelta = (m_PinchGroundDistance / tangent - Distance) / frames;
    }

    /// <param name="frames">The duration of this frame in units of 1/30 s.</param>
    private void Apply(float frames)
    {
        float coasting = Time.Coast(DAMPING_SCALE);
        float zoomed = m_ZoomDelta * (m_Gesture == GestureProcessor.Gesture.Zoom ? frames : coasting);
        float before = Distance;
        Distance = Math.Clamp(before + zoomed, m_MinZoom, MathF.Max(m_MaxZoom, before));

        // The view may be nearer or farther than usual at the moment, because it follows a fight.
        if (zoomed != 0)
            m_UsualDistance *= Distance / before;
        Vector3 moved = m_DeltaGround * (m_Gesture == GestureProcessor.Gesture.Move ? frames : coasting);
        Vector3 view = Transform.Position - moved;
        Transform.Position = Clamp(Distance < before ? ShowLandmark(view, before) : view, Distance > before);
    }

    /// <summary>What is left of a flick would carry the view away from where it has been led, or from what the player clicks.</summary>
    private void StopCoasting()
    {
        m_DeltaGround = Vector3.Zero;
        m_ZoomDelta = 0;
    }

    /// <summary>A gesture measures its speed anew in each frame, so what remains of it at the end must not depend on that frame's length.</summary>
    private void Damp()
    {
        float rest = Time.Decay(DAMPING_SCALE);
        m_ZoomDelta *= m_Gesture == GestureProcessor.Gesture.Zoom ? DAMPING_SCALE : rest;
        m_DeltaGround *= m_Gesture == GestureProcessor.Gesture.Move ? DAMPING_SCALE : rest;
    }
}
