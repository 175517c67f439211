namespace Ironvale.Game;

/// <summary>Scripted camera movement.</summary>
public sealed partial class TopDownCameraManager
{
    private const float PAN_SHARE = 0.1f, ZOOM_SHARE = 0.05f, ARRIVED = 0.1f;

    /// <summary>Random points of a shake per second.</summary>
    private const float SHAKE_RATE = 30;

    private Vector3 m_PanTarget;
    private float m_PanSpeed = -1;
    private bool m_ScriptedAnimation;

    /// <summary>Remaining zoom-in distance in metres; negative while zooming out.</summary>
    private float m_ZoomAdjust;
    private int m_ShakeIndex;
    private float m_ShakeTimer = -1;
    private float m_ShakeShare = 1;

    /// <summary>Not the shared generator, which decides battles.</summary>
    private readonly Rng m_ShakeRandom = new(0);
    private Vector3 m_ShakeFrom;
    private Vector3 m_ShakeTo;
    private float m_PunchTimer = -1;
    private Vector3 m_PunchPosition;
    private Quaternion m_PunchRotation = Quaternion.Identity;

    /// <summary>How far the camera may be displaced now, in metres.</summary>
    private float ShakeStrength =>
        m_ShakeSettings[m_ShakeIndex].displacement * Maths.Clamp01(m_ShakeTimer / m_ShakeSettings[m_ShakeIndex].duration);

    /// <summary>Makes the next pan ease out and run to completion.</summary>
    public static void EnableScriptedAnimation() => Get()?.m_ScriptedAnimation = true;

    /// <summary>Brings a position to the middle of what panels leave free.</summary>
    /// <param name="target">On the ground.</param>
    /// <param name="panSpeed">Fraction of the way in a second.</param>
    public static void Pan(Vector3 target, float panSpeed)
    {
        if (Get() is { } rig)
            rig.PanTo(rig.m_FreeView is { } free ? target - rig.OffsetOf(free.Center) : target, panSpeed);
    }

    /// <summary>As <see cref="Pan(Vector3, float)"/>, at the player's wish: it counts as if they had moved the view.</summary>
    /// <inheritdoc cref="Pan(Vector3, float)"/>
    public static void PanForPlayer(Vector3 target, float panSpeed)
    {
        Pan(target, panSpeed);
        Get()?.m_LastInput = Time.RealNow;
    }

    /// <summary>Pans so that a world position appears at a screen position.</summary>
    public static void Pan(Vector3 worldTarget, Vector2 screenOffset)
    {
        if (Get() is { } rig)
            rig.PanTo(worldTarget - rig.OffsetOf(screenOffset), SCREEN_PAN_SPEED);
    }

    /// <summary>Pans by the offset from the view's centre to a screen position, or by its negation.</summary>
    public static void PanScreenOffset(Vector2 screenOffset, bool add)
    {
        if (Get() is { } rig)
            rig.PanTo(rig.Transform.Position + rig.OffsetOf(screenOffset) * (add ? 1 : -1), SCREEN_PAN_SPEED);
    }

    /// <summary>Moves the camera without animation.</summary>
    public static void SnapCamera(Vector3 camPosition, bool isLocalSpace)
    {
        if (Get() is not { } rig)
            return;
        rig.StopFollowing();
        if (isLocalSpace)
            rig.Transform.LocalPosition = camPosition;
        else
            rig.Transform.Position = camPosition;
    }

    /// <summary>Zooms to a distance, and lets the player go no closer until <see cref="ReleaseZoom"/>.</summary>
    public static void ZoomTo(float minZoom)
    {
        Get()?.m_MinZoom = minZoom;
        Zoom();
    }

    public static void ReleaseZoom()
    {
        if (Get() is { m_CameraPositionData: { } zone } rig)
            rig.m_MinZoom = zone.MinZoom;
    }

    /// <summary>Moves and zooms the camera without animation.</summary>
    public static void SnapView(Vector3 position, float distance)
    {
        SnapCamera(position, isLocalSpace: false);
        Get()?.Distance = distance;
    }

    /// <summary>Zooms in as far as possible.</summary>
    public static void Zoom()
    {
        if (Get() is { m_CameraPositionData: not null } rig)
            rig.m_ZoomAdjust = rig.Distance - rig.m_MinZoom;
    }

    /// <summary>Shakes it, unless it still shakes more than that: hits must not cut short the jolt of a great blast.</summary>
    public static void ShakeCamera(ShakeAmount shake)
    {
        if (Get() is not { } rig || (int)shake >= rig.m_ShakeSettings.Length || rig.ShakeStrength > rig.m_ShakeSettings[(int)shake].displacement)
            return;
        rig.m_ShakeIndex = (int)shake;
        rig.m_ShakeTimer = rig.m_ShakeSettings[rig.m_ShakeIndex].duration;
    }

    /// <summary>Moves the camera itself to a position from which it looks at a target.</summary>
    public static void PunchIn(Vector3 position, Vector3 lookAt, float time)
    {
        if (Get() is not { } rig)
            return;
        rig.m_PunchPosition = position;
        rig.m_PunchRotation = Maths.Look(lookAt - position, Vector3.UnitY);
        rig.m_PunchTimer = time;
    }

    /// <summary>Reverses <see cref="PunchIn"/>.</summary>
    public static void PunchOut(float time)
    {
        if (Get() is not { } rig)
            return;
        rig.m_PunchPosition = Vector3.Zero;
        rig.m_PunchTimer = time;
    }

    public void StopAnimation()
    {
        m_ZoomAdjust = 0;
        m_PanSpeed = -1;
        m_ScriptedAnimation = false;
        StopFollowing();
    }

    private void PanTo(Vector3 center, float panSpeed)
    {
        StopFollowing();
        if (Util.SqrDistanceXZ(Transform.Position, center) <= ARRIVED * ARRIVED)
            return;
        m_PanTarget = center;
        m_PanSpeed = panSpeed;
    }

    private Vector3 OffsetOf(Vector2 screen) => ScreenToGround(screen) - Transform.Position;

    /// <returns>True if a scripted movement controls the camera in this frame.</returns>
    private bool Animate()
    {
        bool pans = m_PanSpeed > Util.EPSILON, zooms = MathF.Abs(m_ZoomAdjust) > Util.EPSILON;
        if (pans)
            AnimatePan();
        if (zooms)
            AnimateZoom();
        return AnimateFollowing() || pans || zooms;
    }

    /// <summary>Covers long frames whole: on a slow computer the buttons beside a selection would otherwise slide for many seconds.</summary>
    private static float EaseWhole(float share) => 1 - MathF.Pow(1 - share, Time.RealStep / Util.SPF30);

    private void AnimatePan()
    {
        // The closer the view, the farther it may go.
        Vector3 way = ClampPositionToBounds(m_PanTarget) - Transform.Position;
        float left = Util.Normalize(ref way);
        if (left < ARRIVED && m_ZoomAdjust == 0)
        {
            m_PanSpeed = -1;
            m_ScriptedAnimation = false;
        }
        else
        {
            Transform.Position += way * left * (m_ScriptedAnimation ? 1 - MathF.Exp(-m_PanSpeed * Time.Step) : EaseWhole(PAN_SHARE));
        }
    }

    private void AnimateZoom()
    {
        float step = m_ZoomAdjust * EaseWhole(ZOOM_SHARE);
        Distance -= step;
        m_ZoomAdjust -= step;
        if (MathF.Abs(m_ZoomAdjust) < ARRIVED)
            m_ZoomAdjust = 0;
    }

    private void Shake()
    {
        if (!m_ShakeTransform.Exists() || m_ShakeTimer < 0)
            return;
        float seconds = TimeScaleManager.GetRealDeltaTime();
        m_ShakeTimer -= seconds;
        m_ShakeTransform.LocalPosition = m_ShakeTimer < 0 ? Vector3.Zero : GetShakeDirection(seconds) * ShakeStrength;
    }

    /// <summary>Blends between random points that change at a fixed rate, so that a shake is as strong at any frame rate.</summary>
    private Vector3 GetShakeDirection(float seconds)
    {
        m_ShakeShare += seconds * SHAKE_RATE;
        if (m_ShakeShare >= 1)
        {
            m_ShakeFrom = m_ShakeTo;
            m_ShakeTo = m_ShakeRandom.InSphere();
            m_ShakeShare %= 1;
        }

        return Vector3.Lerp(m_ShakeFrom, m_ShakeTo, m_ShakeShare);
    }

    /// <returns>True while the camera is moving to another pose.</returns>
    private bool Punch()
    {
        const float NOWHERE = 0.0001f;
        if (m_PunchTimer < 0)
            return false;
        float share = m_PunchTimer < Util.EPSILON ? 1 : Maths.Clamp01(Time.Step / m_PunchTimer);
        m_PunchTimer -= Time.Step;
        Transform camera = m_Camera!.Transform;
        if (m_PunchPosition.LengthSquared() < NOWHERE)
        {
            camera.LocalPosition = Vector3.Lerp(camera.LocalPosition, Vector3.Zero, share);
            camera.LocalRotation = Maths.Blend(camera.LocalRotation, Quaternion.Identity, share);
        }
        else
        {
            camera.Position = Vector3.Lerp(camera.Position, m_PunchPosition, share);
            camera.Rotation = Maths.Blend(camera.Rotation, m_PunchRotation, share);
        }

        return true;
    }
}
