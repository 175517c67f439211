/*
 * Keeps one overlay that can dim the scene and swallow touches. Showing and hiding both go through
 * Cover, which sets the flag, the alpha and the touch blocking together so they can't disagree.
 * The object registers itself on creation, outlives scene changes and starts uncovered.
 */
namespace Ironvale.Game;

/// <summary>Blocks input while a short exchange with the server is in progress.</summary>
public sealed class LoadingScreenManager : Behaviour
{
    private static LoadingScreenManager? s_Instance;

    /// <summary>
    /// Null before creation and once the stored object no longer exists, so callers must check it.
    /// </summary>
    public static LoadingScreenManager? Instance => s_Instance.Exists() ? s_Instance : null;

    /// <summary>Covers the whole screen.</summary>
    [Authored]
    public Group? Overlay { get; private set; }

    public bool IsOverlayActive { get; private set; }

    public void ShowLoadingOverlay(float opacity)
    {
        Log.Info("LoadingManager: Showing small load");
        Cover(true, opacity);
    }

    public void HideLoadingOverlay()
    {
        Log.Info("LoadingManager: Hiding small load");
        Cover(false, 0);
    }

    protected override void WhenCreated()
    {
        s_Instance = this;
        Object.KeepAcrossScenes();
        Cover(false, 0);
    }

    private void Cover(bool active, float opacity)
    {
        IsOverlayActive = active;
        Overlay!.Alpha = opacity;
        Overlay.BlocksTouches = active;
    }
}
