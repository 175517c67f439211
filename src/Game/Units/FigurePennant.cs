namespace Ironvale.Game;

/// <summary>Keeps a leader's pennant flying to the right of the screen, where neither the head nor the viewer's angle hides it.</summary>
public sealed class FigurePennant(Transform joint)
{
    public const string JOINT = "bn_pennant01";

    private static readonly float s_Heading = MathF.Atan2(-GameView.TowardsCamera.X, -GameView.TowardsCamera.Z);

    /// <param name="turn">Radians by which the figure is drawn turned.</param>
    public void Update(float turn) => joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, s_Heading - turn);
}
