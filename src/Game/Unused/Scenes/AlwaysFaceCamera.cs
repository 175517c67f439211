namespace Ironvale.Game;

/// <summary>Turns its object to look at the camera's position.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class AlwaysFaceCamera : CameraBillboard
{
    protected override void Turn(Transform camera) => Transform.LookAt(camera.Position);
}
