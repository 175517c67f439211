namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>The top-down camera while it is in use, otherwise the engine's main camera.</summary>
    public static Camera? GetMainCamera() =>
        TopDownCameraManager.GetCamera() is { Object.ActiveInTree: true } camera ? camera : Camera.Main;
}
