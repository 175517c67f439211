namespace Ironvale.Game;

/// <summary>
/// Keeps a leader's banner flat to the camera and beside the head: on the side away from the weapon, or behind the back of who is seen from the
/// side. Fixed to the figure's back, it would hide the face or seem to grow out of the head, depending on where the figure looks.
/// </summary>
public sealed class FigurePennant(Transform joint)
{
    public const string JOINT = "bn_pennant01";

    /// <summary>How clearly the other side must be the better one before the banner changes to it.</summary>
    private const float SLACK = .25f;

    /// <summary>Fraction of the way to the other side that is covered in 1/30 s.</summary>
    private const float SPEED = .2f;

    private static readonly float s_Heading = MathF.Atan2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z);

    private bool m_IsLeft;

    /// <summary>Radians by which it has swung around the back of the head: none on the right of the screen, half a turn on the left.</summary>
    private float m_Swing;

    /// <param name="heading">Radians from north to where the figure looks.</param>
    /// <param name="turn">Radians by which the figure is drawn turned.</param>
    public void Update(float heading, float turn)
    {
        // Best on the right for who looks at the camera or to the left.
        float preference = MathF.Sin(s_Heading - heading - turn - MathF.PI / 4);
        m_IsLeft = preference > (m_IsLeft ? -SLACK : SLACK);
        m_Swing += ((m_IsLeft ? MathF.PI : 0) - m_Swing) * Time.Ease(SPEED);
        joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, s_Heading - m_Swing - turn);
    }
}
