namespace Ironvale.Game;

/// <summary>Covers the screen while the game changes its mode.</summary>
public sealed class LoadingScreen : Behaviour
{
    private const float MIN_LOAD_DURATION = 0.5f;

    private static LoadingScreen? s_Singleton;

    private double m_ShownAt;

    static LoadingScreen() => Host.OnReset(static () => s_Singleton = null);

    /// <summary>The visible cover.</summary>
    [Authored]
    public SceneObject? MainObject { get; private set; }

    public static void Show()
    {
        if (!s_Singleton.Exists())
            return;
        s_Singleton.m_ShownAt = Time.RealNow;
        s_Singleton.MainObject?.Active = true;
    }

    public static void Hide()
    {
        if (s_Singleton.Exists())
            s_Singleton.MainObject?.Active = false;
    }

    public static bool IsHideComplete() => !s_Singleton.Exists() || Time.RealNow - s_Singleton.m_ShownAt > MIN_LOAD_DURATION;

    protected override void WhenCreated()
    {
        s_Singleton = this;
        Object.KeepAcrossScenes();
        Show();
    }
}
