namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <summary>The camera over the islands while it is in use, else the engine's main one.</summary>
    public static Camera? GetMainCamera() =>
        TopDownCameraManager.GetCamera() is { Object.ActiveInTree: true } camera ? camera : Camera.Main;
}
