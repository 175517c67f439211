namespace Ironvale.Game;

/// <summary>Lets a leader's pennant fly across the screen and away from the head, or one of them would hide the other.</summary>
public sealed class FigurePennant(Transform joint)
{
    public const string JOINT = "bn_pennant01";

    /// <summary>Fraction of the remaining turn that is covered in 1/30 s.</summary>
    private const float SPEED = .15f;

    /// <summary>Nearer to the middle, in metres, it keeps its side.</summary>
    private const float MIDDLE = .08f;

    private static readonly Vector3 s_Right = Vector3.Normalize(new Vector3(-GameView.TowardsCamera.Z, 0, GameView.TowardsCamera.X));
    private static readonly float s_ToRight = MathF.Atan2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z);

    private float m_Wanted = s_ToRight, m_Heading = s_ToRight;

    /// <param name="foot">Where the figure stands.</param>
    /// <param name="turn">Radians by which it is drawn turned.</param>
    public void Update(Vector3 foot, float turn)
    {
        float aside = Vector3.Dot(Vector3.Transform(joint.Position - foot, Matrix4x4.CreateRotationY(turn)), s_Right);
        if (MathF.Abs(aside) > MIDDLE)
            m_Wanted = aside > 0 ? s_ToRight : s_ToRight + MathF.PI;
        m_Heading += (m_Wanted - m_Heading) * Time.Ease(SPEED);
        joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, m_Heading - turn);
    }
}
