using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>The short way from the start of the program to a logged-in player: no splash, no consent and no download.</summary>
public static class FightStart
{
    [SceneName] private const string SCENE = "QuickStart";

    /// <summary>The server's address must be known before the first frame.</summary>
    public static Fight Begin(FightOptions options) => Fight.Start(options, Prepare());

    /// <summary>Makes the design tables available.</summary>
    /// <returns>The login, which the first fight has to run.</returns>
    internal static IEnumerator Prepare()
    {
        DeveloperScenes.OpenBundles();
        DBManager.ReadAhead();
        AccountsManager.SetGDPRAccepted();
        AccountsManager.SetBraskPlayerCompletedBigBattle(true);
        LoadingScreen.SkipStory();
        return LogIn();
    }

    private static IEnumerator LogIn()
    {
        yield return Scenes.Load(SCENE);
        World.First<ServerInterface>()!.Object.KeepAcrossScenes();
        yield return GameFlowManager.InitializeEndpoints();
        yield return GameFlowManager.Get().LogIn();
    }
}
