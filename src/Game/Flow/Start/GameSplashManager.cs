using System.Collections;

namespace Ironvale.Game;

/// <summary>Shows the name of the game for a moment.</summary>
public sealed class GameSplashManager : Behaviour
{
    private const float DURATION = 2.5f;

    /// <summary>Where a new player will begin. It is prepared while they read the terms.</summary>
    public static string FirstLevel { get; set; } = "Opening";

    protected override void WhenStarted()
    {
        // From here on the log is collected, although it is only uploaded after the player's consent.
        _ = ELogs.Instance;
        StartPushMessaging();
        Run(Show());
        Run(LookAhead());
    }

    private static void StartPushMessaging()
    {
        try
        {
            PushMessagingManager.Instance?.StartPushMessaging();
        }
        catch (Exception problem)
        {
            Log.Error($"failed push messaging: {problem.Message}");
        }
    }

    private static IEnumerator Show()
    {
        yield return Wait.RealSeconds(DURATION);
        Scenes.Load("GameStart");
    }

    /// <summary>Prepares the next scenes while the splash is shown, starting after its first frame.</summary>
    private static IEnumerator LookAhead()
    {
        yield return Wait.FrameEnd;
        Graphics.IsStill = true;
        _ = AudioManager.Instance;
        Resources.Prepare("Scenes/Bootstrap");
        Resources.Prepare("LoadingScreen/BaseLoadingScreen");
        Island.HomeIsland.Preload(FirstLevel);
        GameFlowManager.PreloadBundles();
        DBManager.Foresee(Path.Combine(Resources.Folder, "sheets"));
        LoginResponses.Prepare();
    }
}
