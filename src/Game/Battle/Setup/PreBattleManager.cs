/*
 * Takes the player from a loaded battle scene either to the scout screen or straight into combat.
 * When pre-battle is skipped, a coroutine opens the battle screens, runs a second loading cycle
 * for units and spells, and uncovers the scene only after post-load start. The other parts of this
 * class keep the equipped squad, its drag rules and its resupply, and share the singleton set on
 * creation.
 */
using System.Collections;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Leads from the loaded battle scene to the first frame of combat.</summary>
public sealed partial class PreBattleManager : LoadingClientBehaviour
{
    private static PreBattleManager? s_Singleton;

    /// <summary>
    /// Searches the world again when the cached instance is gone, so the result can still be null
    /// in a scene that has none.
    /// </summary>
    public static PreBattleManager? Get() => s_Singleton.Exists() ? s_Singleton : s_Singleton = World.First<PreBattleManager>();

    public static void GoToScoutScreen()
    {
        ScreenManager.Get().CloseScreen(ScreenType.UnitSelection);
        ScreenManager.Get().OpenScreen(ScreenType.Scout);
    }

    /// <summary>Leaves the battle; for the base, when the content has no world map.</summary>
    public static void GoBackToMap() =>
        GameFlowManager.SetGameMode(GameFlowManager.IsModeBuilt(GameMode.WorldMap) ? GameMode.WorldMap : GameMode.Base);

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart()
    {
        if (BattleInitData.Get().SkipPreBattle())
            Run(MiniLoad());
        else
            GoToScoutScreen();
    }

    /// <summary>Loads the chosen squad and spells. The HUD gets its post-load start from this second loading cycle.</summary>
    private static IEnumerator MiniLoad()
    {
        Log.Info($"PreBattleManager.MiniLoad() Start {Time.Now:F2}");
        ShowBattle();
        Features.Analytics?.BattleStartAnalytics();

        LoadingScreen.Show();
        LoadingManager loading = LoadingManager.Get();
        loading.Reset();
        UnitLoader.Get()!.Restart();
        SpellManager.Get()!.Restart();
        yield return Wait.Until(() => loading.IsDoneLoading);

        Log.Info($"PreBattleManager.MiniLoad() Loading finished {Time.Now:F2}");
        loading.RequestPostLoadStart();
        // Gives the requested post-load start a frame to run before recording begins and the
        // loading screen goes.
        yield return null;

        Log.Info($"PreBattleManager.MiniLoad() Post load {Time.Now:F2}");
        RecordManager.Instance?.Record();
        LoadingScreen.Hide();
    }

    private static void ShowBattle()
    {
        LightingManager2.Get()?.ApplySettings();
        ScreenManager screens = ScreenManager.Get();
        screens.CloseScreen(ScreenType.Scout);
        screens.CloseScreen(ScreenType.UnitSelection);
        screens.OpenScreen(ScreenType.BattlePlayerInfo);
        // The HUD object may still be inactive here, so the search has to include inactive
        // objects.
        World.First<UnitHUD>(inactive: true)?.Object.Active = true;
        AudioManager.Instance?.SetGameState(AudioManager.GameState.BATTLE, false);
    }
}
