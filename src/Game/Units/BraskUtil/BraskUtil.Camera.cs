namespace Ironvale.Game;

public static partial class BraskUtil
{
    /// <inheritdoc cref="TopDownCameraManager.GetMainCamera"/>
    public static Camera? GetMainCamera() => TopDownCameraManager.GetMainCamera();
}
