using System.Collections;

namespace Ironvale.Game;

/// <summary>Shows the name of the game for a moment.</summary>
public sealed class GameSplashManager : Behaviour
{
    private const float DURATION = 2.5f;

    protected override void WhenStarted()
    {
        // What comes next is read meanwhile.
        _ = AudioManager.Instance;
        Island.HomeIsland.Foresee();
        Resources.Prepare("Scenes/Bootstrap");
        Resources.Prepare("LoadingScreen/BaseLoadingScreen");
        Run(Show());
    }

    private static IEnumerator Show()
    {
        yield return Wait.Seconds(DURATION);
        Scenes.Load("GameStart");
    }
}
