using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Orbits a model, using either the game's view or the portrait view.</summary>
internal sealed class TurntableCamera : Behaviour
{
    private const float GAME_FOV = 23, PORTRAIT_PITCH = 13, PORTRAIT_FOV = 30;
    private const float DEGREES_PER_SCREEN = 360;

    private static readonly Vector3 s_Fill = new(.50f, .30f, -.81f);

    private Camera m_Camera = null!;
    private Vector3 m_Middle;
    private float m_Radius = 1;
    private float m_Zoom = 1;
    private float m_Heading;
    private float m_LastX;
    private bool m_IsPortrait;

    public override int Order => 100;

    /// <param name="bounds">The model's bounds.</param>
    /// <param name="heading">The heading from which its front is seen.</param>
    public void Look(Bounds bounds, float heading)
    {
        m_Heading = heading;
        m_Middle = (bounds.Min + bounds.Max) / 2;
        m_Radius = MathF.Max(bounds.Size.Length() / 2, .2f);
        m_Zoom = 1;
    }

    public void SwitchPortrait() => m_IsPortrait = !m_IsPortrait;

    protected override void WhenCreated() => m_Camera = Get<Camera>()!;

    protected override void AfterFrame()
    {
        if (Pointer.Held && !Pointer.Down && !Pointer.OverUI)
            m_Heading += (Pointer.Position.X - m_LastX) / Display.Width * DEGREES_PER_SCREEN;
        m_LastX = Pointer.Position.X;
        if (!Pointer.OverUI)
            m_Zoom = Math.Clamp(m_Zoom * MathF.Pow(.88f, Pointer.Wheel), .3f, 4);
        m_Camera.Fov = m_IsPortrait ? PORTRAIT_FOV : GAME_FOV;
        float distance = m_Radius / MathF.Sin(m_Camera.Fov / 2 * MathF.PI / 180) * m_Zoom;
        m_Camera.Near = MathF.Max(distance - m_Radius * 3, .1f);
        Transform.Euler = new Vector3(m_IsPortrait ? PORTRAIT_PITCH : GameView.PITCH, m_Heading, 0);
        Transform.Position = m_Middle - Transform.Forward * distance;

        // In the game the camera never turns and the light comes from behind on the left; here the light has to turn with it.
        TurnLight(Maths.FromEuler(new Vector3(0, m_Heading - GameView.HEADING, 0)));
    }

    private static void TurnLight(Quaternion turn)
    {
        Vector3 sun = Vector3.Transform(Daylight.SunOf(new DaylightData()), turn);
        Shader.SetGlobal("_PrimaryLightDir", sun);
        Shader.SetGlobal("_SecondaryLightDir", Vector3.Transform(s_Fill, turn));
        Sun.Current?.Transform.LookAt(Sun.Current.Transform.Position - sun);
    }
}
