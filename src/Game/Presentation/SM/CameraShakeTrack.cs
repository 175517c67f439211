/*
 * Hands its shake amount to the camera manager once at the start; leaving the state before a
 * positive start time skips it.
 */
namespace Ironvale.Game.SM;

/// <summary>Shakes the camera.</summary>
public sealed class CameraShakeTrack : Track
{
    public ShakeAmount m_CameraShake;

    protected override bool HasEndEvent() => false;

    protected override void OnStart() => TopDownCameraManager.ShakeCamera(m_CameraShake);
}
