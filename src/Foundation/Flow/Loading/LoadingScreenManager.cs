namespace Ironvale.Game;

/// <summary>Blocks input while a short exchange with the server is in progress.</summary>
public sealed class LoadingScreenManager : Behaviour
{
    /// <summary>In seconds, from clear to opaque.</summary>
    private const float FADE_DURATION = 1;

    private static LoadingScreenManager? s_Instance;

    private float m_Opacity;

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

    /// <summary>Fades in, so that a quick response causes no flicker.</summary>
    protected override void EachFrame() => Overlay!.Alpha = MathF.Min(Overlay.Alpha + (Time.RealStep / FADE_DURATION), m_Opacity);

    private void Cover(bool active, float opacity)
    {
        IsOverlayActive = active;
        m_Opacity = opacity;
        Overlay!.Alpha = 0;
        Overlay.BlocksTouches = active;
    }
}
