namespace Ironvale.Game;

/// <summary>Gives its object the camera's rotation.</summary>
public sealed class AlwaysMatchCameraRotation : CameraBillboard
{
    protected override void Turn(Transform camera) => Transform.Rotation = camera.Rotation;
}
