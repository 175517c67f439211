namespace Ironvale.Game;

/// <summary>Keeps one camera's field of view equal to another's.</summary>
/// <remarks>Unused: no scene carries it.</remarks>
public sealed class CopyParentCameraFOV : Behaviour
{
    public Camera m_ParentCamera = null!;
    public Camera m_ThisCamera = null!;

    public override int Order => 100;

    protected override void AfterFrame() => m_ThisCamera.Fov = m_ParentCamera.Fov;
}
