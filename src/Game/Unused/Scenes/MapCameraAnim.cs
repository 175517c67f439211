namespace Ironvale.Game;

/// <summary>Lets an animation drive the camera on its object: one joint gives the pose, another the field of view.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class MapCameraAnim : Behaviour
{
    public Transform? cameraJoint;

    /// <summary>Its local x angle is the field of view.</summary>
    public Transform? cameraFovJoint;

    private Camera? m_Camera;

    protected override void WhenStarted() => m_Camera = Get<Camera>();

    protected override void EachFrame()
    {
        if (!cameraJoint.Exists() || !cameraFovJoint.Exists())
            return;
        Transform.Position = cameraJoint.Position;
        Transform.Rotation = cameraJoint.Rotation;
        m_Camera?.Fov = cameraFovJoint.LocalEuler.X;
    }
}
