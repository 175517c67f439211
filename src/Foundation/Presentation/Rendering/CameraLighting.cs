namespace Ironvale.Game;

/// <summary>Gives the camera on the same object a light of its own, whatever the time of day in the scene.</summary>
public sealed class CameraLighting : Behaviour
{
    [Authored] private LightingData m_Light = new();

    protected override void BeforeCamera() => m_Light.Apply(Get<Camera>());

    protected override void AfterCamera() => LightingManager2.Get()?.Current?.Apply();
}
