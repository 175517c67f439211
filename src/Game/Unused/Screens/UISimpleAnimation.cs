/*
 * Plays one animation over Duration seconds of game time. WhenCreated records the colour of each
 * graphic below the object, and EachFrame then adds a share of the movement and scaling, blends
 * the colours from those records and calls End at full progress. In world space the movement is
 * applied to WorldPosition, which Place projects to the screen through the main camera; otherwise
 * it goes straight to the transform.
 */
namespace Ironvale.Game;

/// <summary>Moves, scales and recolours everything under its object once, on screen or over a world position.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class UISimpleAnimation : Behaviour
{
    private readonly List<(Graphic Graphic, Color Color)> m_Colors = [];
    private float m_Timer;

    public enum AnimType
    {
        Lerp,
    }

    public enum OnEnd
    {
        Nothing,
        Destroy,
        Disable,
    }

    public enum ColorMode
    {
        None,
        RGBA,
        RGB,
        A,
    }

    [Authored] public AnimType AnimationType { get; private set; }
    [Authored] public OnEnd AtEnd { get; private set; }
    [Authored] public Vector3 DeltaPosion { get; private set; }
    [Authored] public Vector3 DeltaScale { get; private set; }
    [Authored] public ColorMode StartColorMode { get; private set; }
    [Authored] public Color StartColor { get; private set; } = Color.White;
    [Authored] public ColorMode EndColorMode { get; private set; }
    [Authored] public Color EndColor { get; private set; } = Color.White;
    [Authored] public float Duration { get; private set; } = 1;
    [Authored] public bool WorldSpace { get; private set; }
    [Authored] public Vector3 WorldPosition { get; private set; }

    /// <summary>Anchors it to a world position.</summary>
    public static void SetWorldSpace(SceneObject obj, Vector3 worldPos)
    {
        if (obj.Get<UISimpleAnimation>() is not { } animation)
            return;
        animation.WorldSpace = true;
        animation.WorldPosition = worldPos;
        // Placed at once, so it need not wait for the next EachFrame.
        animation.Place();
    }

    /// <summary>
    /// A start mode of A with alpha 0 and an end mode of None fades a graphic in to its own
    /// recorded colour.
    /// </summary>
    public static Color CalcColor(Color currentColor, Color overrideColor, ColorMode mode) => mode switch
    {
        ColorMode.RGBA => overrideColor,
        ColorMode.RGB => overrideColor.WithAlpha(currentColor.A),
        ColorMode.A => currentColor.WithAlpha(overrideColor.A),
        _ => currentColor,
    };

    protected override void WhenCreated()
    {
        foreach (Graphic graphic in Object.GetAllBelow<Graphic>(inactive: true))
            m_Colors.Add((graphic, graphic.Color));
    }

    protected override void EachFrame()
    {
        float before = Maths.Clamp01(m_Timer / Duration);
        m_Timer += Time.Step;
        float now = Maths.Clamp01(m_Timer / Duration);
        // Only the progress made in this frame is added, so the steps sum to the full delta on top
        // of the scale it began with. With Duration 2 and a step of 0.5, the first frame adds a
        // quarter.
        Transform.LocalScale += (now - before) * DeltaScale;
        Move((now - before) * DeltaPosion);
        foreach ((Graphic graphic, Color color) in m_Colors)
            graphic.Color = Color.Lerp(CalcColor(color, StartColor, StartColorMode), CalcColor(color, EndColor, EndColorMode), now);
        // With OnEnd.Nothing the frames go on and keep writing the end colours.
        if (Core.Util.Approximately(now, 1))
            End();
    }

    private void Move(Vector3 way)
    {
        if (WorldSpace)
        {
            WorldPosition += way;
            Place();
        }
        else
        {
            Transform.Position += way;
        }
    }

    private void Place()
    {
        // Without a camera the last position stays.
        if (BraskUtil.GetMainCamera() is { } camera)
            Transform.Position = camera.ToScreen(WorldPosition);
    }

    private void End()
    {
        if (AtEnd == OnEnd.Disable)
            Object.Active = false;
        else if (AtEnd == OnEnd.Destroy)
            World.Destroy(Object);
    }
}
