/*
 * Turns wheel and drag into a camera position after each frame: the wheel scales a wanted distance
 * that Distance eases toward, and a drag shifts Target over the ground. The angle is set once at
 * creation, so Target and Distance alone decide where the camera stands. Place has to run again
 * after either of them changes.
 */
namespace Ironvale.Game.Developer;

/// <summary>Looks north-east from above. Drag to pan; use the wheel to zoom.</summary>
public sealed class StageCamera : Behaviour
{
    private const float NEAREST = 28, FARTHEST = 130;
    private const float WEST = -18, EAST = 26, SOUTH = -28, NORTH = 28;

    private Camera m_Camera = null!;
    private Vector3? m_Held;
    private float m_Wanted;

    /// <summary>The ground point at the centre of the view.</summary>
    public Vector3 Target { get; set; }

    public float Distance { get; set; } = 52;

    public override int Order => 100;

    protected override void WhenCreated()
    {
        m_Camera = Get<Camera>()!;
        Transform.Euler = new Vector3(GameView.PITCH, GameView.HEADING, 0);
    }

    protected override void WhenStarted() => m_Wanted = Distance;

    protected override void AfterFrame()
    {
        // A wheel value of 1 takes 52 to about 45.8.
        m_Wanted = Math.Clamp(m_Wanted * MathF.Pow(.88f, Pointer.Wheel), NEAREST, FARTHEST);
        Distance = float.Lerp(Distance, m_Wanted, 1 - MathF.Exp(-12 * Time.RealStep));
        Place();
        Vector3? under = m_Camera.ScreenRay(Pointer.Position).AtHeight(0);
        if (Pointer.Down && !Pointer.OverUI)
            m_Held = under;
        if (!Pointer.Held)
            m_Held = null;
        if (m_Held is not { } held || under is not { } now)
            return;
        // Moves the view so that the ground point held since the press comes back under the
        // pointer.
        Vector3 target = Target + held - now;
        Target = new Vector3(Math.Clamp(target.X, WEST, EAST), 0, Math.Clamp(target.Z, SOUTH, NORTH));
        Place();
    }

    private void Place() => Transform.Position = Target - Transform.Forward * Distance;
}
