namespace Ironvale.Game;

/// <summary>
/// Keeps a leader's banner behind the head as seen from the camera, flying across the screen. On the figure's back it would hide a face or be
/// hidden by it, depending on where the figure looks.
/// </summary>
public sealed class FigurePennant(Transform joint)
{
    public const string JOINT = "bn_pennant01";

    private static readonly float s_Heading = MathF.Atan2(GameView.TowardsCamera.X, GameView.TowardsCamera.Z);

    /// <param name="turn">Radians by which the figure is drawn turned.</param>
    public void Update(float turn) => joint.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, s_Heading - turn);
}
