namespace Ironvale.Game;

/// <summary>Turns its object to look at the camera's position.</summary>
public sealed class AlwaysFaceCamera : CameraBillboard
{
    protected override void Turn(Transform camera) => Transform.LookAt(camera.Position);
}
